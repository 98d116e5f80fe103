/*
 * Joins the chat log, the input line and the emoticon picker under one set of tabs. A change of
 * tab sets the channel to send to, redraws the log and puts an address into the input or takes it
 * out. Typed text goes from send() to send_msg(), which hands it to sendWhisper() or to the
 * channel's sender; only after that is the input emptied, so a refused line can be mended. The
 * whisper's addressee is kept in chat_private_name_ and appears in the input as "/name ", which
 * counts as blank.
 */
#include "app/game/panel/social/ChatPanel.h"

#include "app/game/model/ChatMarkup.h"
#include "app/game/model/SocialState.h"
#include "app/game/model/UserDataInfo.h"
#include "app/game/panel/social/SentLines.h"
#include "app/game/protocol/NetSend.h"
#include "app/resmng/ConstantsTexts.h"
#include "app/resmng/Emoticons.h"
#include "app/resmng/Guide.h"
#include "app/resmng/Keyboard.h"
#include "app/resmng/PanelKeys.h"
#include "app/ui/FadeMsgPanel.h"
#include "app/ui/Panels.h"
#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/Utf8.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextField.h"

using namespace resmng;

namespace {

// The channel is where a line typed under the tab goes; the tab may show lines of several others
// besides.
struct Tab {
    const char *button, *channel;
    std::vector<std::string> coporation_channel_;  // whose lines it shows
};
const Tab TABS[]{
    {"Button_chatall",
     cChatSystem,
     {cChatSystem, cChatWorld, cChatNormal, cChatMap, cChatGroup, cChatGuild, cChatPrivate1}},
    {"Button_chatworld", cChatWorld, {cChatHorn, cChatWorld}},
    {"Button_chatyell", cChatMap, {cChatMap}},
    {"Button_chatguild", cChatGuild, {cChatGuild}},
    {"Button_chartgroup", cChatGroup, {cChatGroup}},
    {"Button_chatwhisper", cChatPrivate1, {cChatPrivate1}},
};

// Whispers are missing here, as they need an addressee and go through sendWhisper(). The horn has
// no tab of its own; its button names the channel directly.
struct Sender {
    std::string_view channel;
    void (*send)(NetSend::Text text);
    int chat_limit_time = 0;  // seconds between two lines
};
constexpr Sender SENDERS[]{
    {cChatSystem, NetSend::addNormalChat}, {cChatWorld, NetSend::addWorldChat, 15}, {cChatMap, NetSend::addMapChat},
    {cChatGuild, NetSend::addGuildChat},   {cChatGroup, NetSend::addGroupChat},     {cChatHorn, NetSend::addHornChat},
};

constexpr const char *ASKING = "正在发送请求";
constexpr int PICKER_Z = 20, FACES_A_ROW = 7;
constexpr engine::Size FACE_CELL{50, 43};
constexpr float FIRST_FACE = 35;
constexpr engine::Vec2 PICKER_PLACE{400, -200};  // of its lower right corner

// True, and the wait begins anew, when the channel's last line is long enough ago.
bool takeTurn(const Sender &sender) {
    const int64_t now = engine::Engine::get().clock().epochSeconds();
    int64_t &last = stateOf<ChatState>().last_chat_time[std::string(sender.channel)];
    // With a limit of 15, a line sent at second 100 blocks one at 114 and lets one at 115 through;
    // a limit of 0 blocks none. If the clock has been set back, now is below last, and the line
    // goes through instead of waiting for the old time to return. The times lie in ChatState, so
    // reopening the panel doesn't reset them.
    if (now >= last && now - last < sender.chat_limit_time) return false;
    last = now;
    return true;
}

std::string addressOf(const std::string &name) {
    return "/" + name + " ";
}

std::string lastWhisperer() {
    std::string name;
    // Source id 0 marks the player's own whispers, which are passed over. The last match wins, and
    // without one the name stays empty.
    for (const NetChat &line : info().getMsgHistory(cChatPrivate1))
        if (line.m_uSrcId) name = line.m_strName;
    return name;
}

const PanelRow row = panelRow<ChatPanel>(BOTTOM_CHAT_INFO);

}  // namespace

ChatPanel::ChatPanel(CloseCallback close)
    : FeaturePanel(std::move(close), "interface/UI_ChatBoard", "Button_closeachat"),
      log_(*view().get<engine::ListView>("ListView_chat"), [this](const NetChat &line) { openMenu(line); }),
      input_(view().get<engine::TextField>("TextField_chatinput")) {
    for (const Tab &tab : TABS) tabs_.add(view().get(tab.button), tab.channel);
    // Set before setType() below, so that the first selection already fills chat_type_ and the
    // log. The log is cleared first because it appends by line number and would otherwise mix in
    // the former tab's rows. In the constructor the panel isn't on stage yet, and show() brings
    // the guide instead.
    tabs_.onSelect([this](int tab) {
        chat_type_ = TABS[tab].channel;
        log_.clear();
        update_chat();
        addressInput();
        if (onStage()) showGuide();
    });
    setType(cChatSystem);

    view().onTap("Button_send", [this] { send(); });
    input_->onEnterKey([this] {
        send();
        // Takes up input again, so that the player can type line after line.
        input_->beginInput();
    });
    view().onTap("Button_speaker", [this] {
        if (!isBlank()) send_msg(cChatHorn, input_->text());
    });
    view().onTap("Button_emotion", [this] { openBiaoQing(); });
}

void ChatPanel::onExit() {
    setIMEKeyboardState(false);
}

// --- reading

void ChatPanel::setType(std::string_view channel) {
    tabs_.select(channel);
}

void ChatPanel::refresh() {
    update_chat();
}

void ChatPanel::update_chat() {
    // A menu opened from a line is closed once the log has changed beneath it.
    if (log_.show(TABS[tabs_.selected()].coporation_channel_)) panel_.close();
    view().setVisible("Label_none", log_.empty());
}

void ChatPanel::showGuide() const {
    resmng::showGuide(BOTTOM_CHAT_INFO, tabs_.selected() + 1);
}

// The whisper entry stays in this window and moves to its own tab. The qualified withPlayer::view
// is needed because the bare name would find the panel's own view().
void ChatPanel::openMenu(const NetChat &line) {
    using namespace withPlayer;
    auto whisperHere = [this, id = line.m_uSrcId](const std::string &name) { update_private_chat(id, name); };
    panel_.open(*this, "interface/UI_Chat_Operate", line.m_strName,
                {{"Button_whisper", whisperHere},
                 {"Button_group", saying(ASKING, invite), PlayerMenu::CLOSES, mayInvite},
                 {"Button_viewother", withPlayer::view, PlayerMenu::STAYS},
                 {"Button_tofriend", saying(ASKING, befriend)}});
}

// --- writing

void ChatPanel::update_private_chat(unsigned id, const std::string &name) {
    // The tab comes first, since its handler may put the former addressee into the input; the text
    // set last replaces that, and any draft with it.
    setType(cChatPrivate1);
    chat_private_id_ = id;
    chat_private_name_ = name;
    input_->setText(addressOf(name));
}

// Who was chosen, or who whispered last.
const std::string &ChatPanel::addressee() {
    // The whisperer found is kept, so a later whisper from somebody else doesn't redirect the
    // player's next line.
    if (chat_private_name_.empty()) chat_private_name_ = lastWhisperer();
    return chat_private_name_;
}

bool ChatPanel::isBlank() const {
    return input_->text().empty() || input_->text() == addressOf(chat_private_name_);
}

// The whisper tab shows whom the next line goes to; under the others an address alone means nothing.
void ChatPanel::addressInput() {
    // A draft survives a change of tab, but a bare address doesn't: "/Ann " is emptied on the
    // world tab and comes back on the whisper tab.
    if (!isBlank()) return;
    const bool whispers = chat_type_ == cChatPrivate1 && !addressee().empty();
    input_->setText(whispers ? addressOf(addressee()) : "");
}

void ChatPanel::add_item_info(int typeId, const std::string &name) {
    // Before the token is added, the change of tab removes a bare address, which would otherwise
    // stand before the link.
    setType(cChatWorld);
    append(ChatMarkup::gen_item(typeId, name));
}

// Whole or not at all: half a token would be shown as text.
void ChatPanel::append(const std::string &token) {
    const std::string text = input_->text() + token;
    if (engine::utf8::length(text) > size_t(input_->maxLength()))
        return FadeMsgPanel::show_common_msg("输入的内容太长了");
    input_->setText(text);
}

void ChatPanel::send() {
    const std::string text = input_->text();
    if (text.empty()) return;
    if (ChatMarkup::holdsIllegalCharacters(text)) return FadeMsgPanel::show_common_msg("含有非法字符");
    // An address with nothing behind it gets this far; sendWhisper() then refuses it, and the
    // input stays as it is.
    send_msg(chat_type_, text);
}

// "/name text" goes to that name, and so do the lines after it; `text` keeps what is said. False: there is nothing, or
// nobody to send it to.
bool ChatPanel::sendWhisper(std::string &text) {
    if (text.starts_with('/')) {
        // "/Ann hi there" has its blank at 4, so the name is the 3 characters from 1, and erasing
        // 5 leaves "hi there". "/Ann" without a blank takes the text's size instead: Ann becomes
        // the addressee, nothing is left to say, and the result is false.
        const size_t blank = std::min(text.find(' '), text.size());
        chat_private_name_ = text.substr(1, blank - 1);
        text.erase(0, blank + 1);
    }
    if (text.empty()) return false;
    if (addressee().empty()) {
        FadeMsgPanel::show_common_msg("请先选择私聊对象");
        return false;
    }
    NetSend::addPrivateChat(addressee(), text);
    return true;
}

void ChatPanel::send_msg(const std::string &channel, std::string text) {  // a copy: the field is emptied
    std::string line = text;
    if (channel == cChatPrivate1) {
        if (!sendWhisper(line)) return;
    } else {
        // The search must succeed, as its result is used unchecked: a tab with a new channel needs
        // an entry in SENDERS too.
        const Sender &sender = *std::ranges::find(SENDERS, channel, &Sender::channel);
        if (!takeTurn(sender)) return FadeMsgPanel::show_common_msg("你说话太快了！");
        sender.send(text);
    }
    // Emptied first, so that addressInput() finds the input blank and can put the addressee back
    // for the next whisper.
    input_->setText("");
    addressInput();
    // Takes both forms: the text as typed, with its address, and the line as it was sent.
    awaitEcho(*input_, text, line);
    // Ends any reading back, which would keep the log from drawing the echoed line.
    log_.toNewest();
}

// The picker lies on a catcher as large as the window, and both go together.
void ChatPanel::openBiaoQing() {
    if (biao_qing_panel) return;
    biao_qing_panel = add(std::make_shared<engine::Node>(), PICKER_Z);
    auto *catcher = biao_qing_panel->add(std::make_shared<engine::Panel>(view().root()->size()));
    catcher->align({0.5, 0.5}, {0, 0});
    ui::onQuietTap(catcher, [this] { closeBiaoQing(); });

    ui::LayoutView picker("interface/UI_Chat_Emotion");
    auto *list = picker.get<engine::ListView>("ListView_32576");
    int count = 0;
    for (const auto &[code, emoticon] : BIAO_QING_TBL) {
        // Seven faces fill a row, and column 0 starts a new one. The tenth face has count 9, so it
        // lies in the second row at column 2, centred at x = 35 + 2 * 50 = 135.
        const int column = count++ % FACES_A_ROW;
        if (column == 0)
            list->append(std::make_shared<engine::Panel>(engine::Size{list->size().width, FACE_CELL.height}));
        auto *face = list->row(list->count() - 1)->add(std::make_shared<engine::ImageView>(emoticon.firstFrame()));
        face->setName("ImageView_face" + emoticon.prefix);
        face->setSize({EMOTICON_SIZE, EMOTICON_SIZE});
        face->align({0.5, 0.5}, {FIRST_FACE + float(column) * FACE_CELL.width, FACE_CELL.height / 2});
        ui::onTap(face, [this, token = " " + code] {
            append(token);
            // Closing comes last, as it removes the very face whose tap is being handled.
            closeBiaoQing();
        });
    }
    biao_qing_panel->add(picker.take())->align({1, 0}, PICKER_PLACE);
}

void ChatPanel::closeBiaoQing() {
    // The pointer is cleared before the removal, so a second call does nothing and the picker can
    // be opened again.
    if (biao_qing_panel) std::exchange(biao_qing_panel, nullptr)->remove();
}

void showChatItem(int typeId, const std::string &name) {
    if (auto *chat = openPanel<ChatPanel>()) chat->add_item_info(typeId, name);
}
