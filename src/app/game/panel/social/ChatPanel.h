// The chat window: a tab for each mix of channels, the input line and the emoticon picker. It shows what UserDataInfo
// keeps and sends what the player types; his own lines appear when the server has echoed them.
#pragma once

#include <string>

#include "app/game/panel/social/ChatLog.h"
#include "app/game/panel/social/PlayerMenu.h"
#include "app/ui/FeaturePanel.h"
#include "app/ui/TabGroup.h"

namespace engine {
class TextField;
}

class ChatPanel : public FeaturePanel {
public:
    explicit ChatPanel(CloseCallback close);

    void show() override { showGuide(); }
    void refresh() override;  // new lines; the input and its addressee stay as they are
    void onExit() override;

    void update_private_chat(unsigned id, const std::string &name);  // to the whisper tab, addressed to him
    void add_item_info(int typeId, const std::string &name);         // to the world tab, with a link to the item

private:
    void setType(std::string_view channel);
    void update_chat();
    void showGuide() const;
    void openMenu(const NetChat &line);

    void send();
    void send_msg(const std::string &channel, std::string text);
    bool sendWhisper(std::string &text);
    void append(const std::string &token);
    const std::string &addressee();
    bool isBlank() const;  // but for an address
    void addressInput();
    void openBiaoQing();
    void closeBiaoQing();

    ui::TabGroup tabs_;
    ChatLog log_;
    PlayerMenu panel_;
    engine::TextField *input_;
    engine::Node *biao_qing_panel = nullptr;
    std::string chat_type_;
    unsigned chat_private_id_ = 0;
    std::string chat_private_name_;
};

// Opens the chat if need be, and puts a link to the item into its input.
void showChatItem(int typeId, const std::string &name);
