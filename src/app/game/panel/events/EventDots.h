// What waits behind the buttons of the activity hub.
#pragma once

namespace resmng {

int getAllButtonNumber();  // all together, without the running activities and the official gift

int getXinQuNumber();
int getSprintActivityNum();
int getHeFuNumber();
int getHuoDong567Num();
int getTeHuiNum();

int getGuanFangYouLiTips();  // once a day,
void seeGuanFangYouLi();     // until it has been opened

}  // namespace resmng
