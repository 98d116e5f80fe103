/*
 * Fills a list with one row for each entry of the pay log, numbered from 1 in the log's order. The
 * list is built once by the constructor; a record added later shows after another update().
 */
#include "app/game/panel/shops/PayRecordPanel.h"

#include "app/game/model/UserDataInfo.h"
#include "app/ui/UnlistedPanels.h"
#include "engine/core/Clock.h"

namespace {

std::string dateText(int64_t epochSeconds) {
    constexpr int64_t YEAR_9999 = 253'370'764'800;
    const engine::LocalTime at = engine::Clock::localTime(std::clamp<int64_t>(epochSeconds, 0, YEAR_9999));
    char text[80];
    std::snprintf(text, sizeof text, "%d.%02d.%02d %02d:%02d:%02d", at.year, at.month, at.day, at.hour, at.minute,
                  at.second);
    return text;
}

void genItem(const ui::LayoutView &row, int position, const NetPayRecord &record) {
    row.setText("Label_Num", position);
    row.setText("Label_Account", record.account);
    row.setText("Label_Money", record.yuanBao);
    row.setText("Label_Date", dateText(record.timeStamp));
    row.setText("Label_OrderNum", record.timeStamp);
}

const PanelRow row = unlistedPanelRow<PayRecordPanel>("PayRecordPanel");

}  // namespace

PayRecordPanel::PayRecordPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_ChargeRecord_BG", "Button_CloseRecord"),
      rows_(view().get<engine::ListView>("ListView_RecordList"),
            ui::LayoutView("interface/UI_ChargeRecord_Element").root()) {
    // Set before the first fill, so that an empty log shows this text at once.
    rows_.setEmptyText("暂无充值记录");
    update();
}

void PayRecordPanel::update() {
    const std::vector<NetPayRecord> &log = info().getPayRecord();
    rows_.fill(log.size(), [&](int i, const ui::LayoutView &row) { genItem(row, i + 1, log[size_t(i)]); });
}
