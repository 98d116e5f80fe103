#!/usr/bin/env python3
"""Writes the tables of timed events, bosses, games of chance and the soul-stone shop."""
from tables import write, write_lists

SETS = {50: ("绝世", "凌霄", "鸿羽"), 55: ("惊天", "御天", "降天"), 60: ("震岳", "焚天", "太清"), 70: ("九霄", "九幽", "九华")}
PIECES = ("头盔", "项链", "护腕", "戒指", "腰带", "靴")


def activities():
    every_day = [0, 1, 2, 3, 4, 5, 6]
    town = "v103"

    def row(id, name, days, first_day, times, minutes, callback, x, y, info, reward, level=0, **more):
        words = "、".join("%d:%02d" % tuple(time) for time in times)
        fields = {"id": id, "name": name, "open_week_day": days, "server_start_day": first_day, "opentime": times,
                  "contime": minutes, "timetext": "每天" + words if days == every_day else more.pop("when") + words,
                  "callback": callback, "point": [town, x, y], "info": info, "reward": reward, "need_level": level}
        return {**fields, **more}

    half, limited = "入口仅开放30分钟!", "入口仅开放10分钟!"
    rows = [
        row(1, "恶魔广场", every_day, 0, [[10, 0], [15, 0], [23, 0]], 30, "jremgc", 52, 81,
            "恶魔广场中魔物成群，击败它们可获得海量经验与珍稀材料。", ["深蓝灵珠", "五品玄晶", "幸运宝箱"], 35, annex=half, res=9103),
        row(2, "勇闯天魔殿", every_day, 0, [[22, 0]], 10, "tmd", 52, 81,
            "天魔殿大门每晚开启一次，坚持得越久，奖励越丰厚。", ["高级祈灵玉", "进阶石", "幸运宝箱"], 40, annex=limited, res=9110),
        row(3, "暗翼雷龙", every_day, 0, [[12, 30], [18, 30]], 0, "ayll", 76, 124,
            "暗翼雷龙降临野外，完成最后一击的行会将获得荣耀称号。", ["暗翼雷龙魂魄", "女娲石", "幸运宝箱"], 40, res=9107,
            desc_txt="最后一击的行会成员\n可获得称号屠龙勇士"),
        row(4, "武林争霸", every_day, 1, [[13, 0]], 10, "wlzb", 73, 122,
            "各路高手齐聚擂台，最后站着的人便是武林霸主。", ["成就令牌", "高级祈灵玉", "魂石(100)"], 45, annex=limited,
            picture="interface/big_pucture/msmd.jpg", desc_txt="开区第二天起进行"),
        row(5, "江洋大盗", every_day, 0, [[11, 0], [20, 30]], 30, "jydd", 60, 92,
            "江洋大盗携赃物潜入城郊，击败他可夺回大量财宝。", ["江洋大盗魂魄", "金砖", "玄晶宝箱(小)"], 40, res=9108),
        row(6, "地狱炎魔", every_day, 2, [[20, 0]], 30, "dyym", 76, 124,
            "地狱炎魔自火山中苏醒，需要众多勇士合力讨伐。", ["地狱炎魔魂魄", "转生石", "神螺(神器积分)"], 60, res=9109),
        row(7, "世界BOSS", every_day, 0, [[9, 0], [12, 0], [16, 0], [21, 0]], 60, "sjboss", 52, 81,
            "六大魔王轮番现世，伤害越高，奖励越好。", ["骷髅教主魂魄", "高级祈灵玉", "魔石"], 35, res=9106),
        row(8, "篝火晚宴", every_day, 0, [[19, 0]], 30, "gotofire", 45, 96,
            "城中燃起篝火，带上杜康酒，边烤火边获得经验。", ["杜康酒", "杜康酒(5年)"], 40, annex=half, res=500),
        row(9, "镖车双倍", every_day, 0, [[11, 30], [17, 0]], 60, "yabiao", 66, 88,
            "活动期间护送镖车可获得双倍奖励，路上小心劫匪。", ["金条"], 50, res=4813),
        row(10, "行会争霸", [3, 6], 2, [[20, 0]], 60, "hhzb", 73, 122,
            "行会之间的荣耀之战，获胜行会成员可获得专属称号与增益。", ["行会建设令", "成就令牌", "幸运宝箱"], 45, when="每周三、周六",
            picture="interface/big_pucture/msmd.jpg"),
        row(11, "怪物攻城", every_day, 1, [[21, 0]], 30, "gwgc", 52, 81,
            "魔族大军压境，守住城门，共享胜利的果实。", ["深蓝灵珠", "六品玄晶", "魂石(100)"], 35, annex=half, res=9104),
        row(12, "冰火岛", every_day, 0, [[11, 30], [17, 30]], 30, "binghuodao", 38, 70,
            "冰火岛上生长着稀有的进阶石，采集次数有限，先到先得。", ["进阶石", "魂石(100)"], 45, annex=half, res=9105),
        row(13, "百花仙子", every_day, 0, [[14, 0]], 60, "gotobaihua", 48, 108,
            "百花仙子降临花谷，采集鲜花可换取大量金币。", ["金条", "金锭"], 40, res=9102),
        row(14, "麒麟圣殿", every_day, 0, [[16, 0]], 30, "qlsd", 52, 81,
            "麒麟圣殿中散落着坐骑喜爱的灵丹，参与即可获得。", ["普通坐骑经验丹", "高级坐骑经验丹"], 45, annex=half, res=80),
        row(15, "PK夺宝", every_day, 1, [[12, 0]], 480, "dbsd", 73, 122,
            "宝箱散落在乱斗之地，夺到手还要带得走。", ["幸运宝箱", "玄晶宝箱(中)"], 45, res=9101),
        row(16, "圣装战场", every_day, 0, [[10, 30], [14, 30], [19, 30]], 30, "szzc", 52, 81,
            "圣魂卫士守护着传说中的圣装，击败它们可获得圣装碎片。", ["头饰碎片", "披风碎片", "转生石"], 80, annex=half, res=9115,
            desc_txt="80级或转生后可参加"),
    ]
    write("propActivity", rows)


def bosses():
    def drops(name, *items):
        return [[name + "魂魄", 3], ["金币", 600000]] + [list(item) for item in items]

    world = (("山贼大王", "卧龙岭", 3), ("白虎王", "虎啸山", 6), ("海蛇妖王", "水晶殿", 3), ("万年蜘蛛精", "万毒殿", 9),
             ("冰雪女王", "冰原", 3), ("骷髅教主", "迷失地宫", 6))
    materials = (("高级祈灵玉", 3), ("魔石", 3), ("四品玄晶", 1), ("幸运宝箱", 1))
    rows = []

    def add(name, mapname, tag, bars, look, background, items, drop, **more):
        rows.append({"id": len(rows) + 1, "name": name, "mapname": mapname, "tag": tag, "bloodType": bars, "res_id": look,
                     "bg_name": background, "drop": drop, "drop_items": items, **more})

    backgrounds = ("35boss.png", "40boss.png", "45boss.png", "50boss.png", "55boss.png", "bossbg2.png", "bossbg3.png")
    for i, (name, mapname, bars) in enumerate(world):
        add("[世界]" + name, mapname, 150, bars, 9101 + i, backgrounds[i], drops(name, *materials), ["绝世、凌霄、鸿羽套装"],
            interval=15)

    # name, map, minutes, suit, soul and rebirth equipment, points, books, stones, ring fragment, look
    lairs = (("地煞", "燕巢荡", 60, 2, 55, 0, 0, 1, 0, 0, "九宫戒指碎片", 9107), ("毒煞", "万毒殿", 60, 2, 55, 1, 0, 1, 0, 0, "防御戒指碎片", 9104),
             ("血煞", "沙漠", 90, 2, 60, 1, 0, 1, 0, 0, "红魔戒指碎片", 9108), ("天煞", "冰雪回廊", 90, 2, 60, 1, 0, 1, 1, 0, "复活戒指碎片", 9109),
             ("江摩云", "迷失地宫", 120, 3, 60, 1, 0, 1, 1, 1, "火焰戒指碎片", 9110), ("风振天", "昆仑绝顶", 120, 3, 70, 1, 0, 1, 1, 1, "记忆戒指碎片", 9111),
             ("冥海王", "冥海深渊", 180, 3, 70, 1, 1, 1, 1, 1, "麻痹戒指碎片", 9112))
    for name, mapname, minutes, tab, suit, soul, rebirth, points, books, stones, fragment, look in lairs:
        tag = suit + 100 * tab + 1000 * soul + 10000 * rebirth + 100000 * points + 1000000 * books + 10000000 * stones
        items = drops(name, (fragment, 2), ("神螺(神器积分)", 1), ("高级祈灵玉", 5), ("六品玄晶", 1))
        add(name, mapname, tag, 6, look, backgrounds[5 + look % 2], items + ([["转生石", 2]] if stones else []),
            ["、".join(SETS[suit]) + "套装", "转生石" if stones else "", "神器积分" if points else "",
             "破天斩、龙息气焰、气功波" if books else ""], interval=minutes)

    fields = (("暗翼雷龙", "龙影村", "每天12:30、18:30", 9107), ("江洋大盗", "浅水湾", "每天11:00、20:30", 9108),
              ("地狱炎魔", "炎魔火山", "每天20:00", 9109), ("至尊魔龙", "王城", "开区第二天13:00", 9113))
    for name, mapname, words, look in fields:
        add(name, mapname, 300, 9, look, "bossbg3.png",
            drops(name, ("幸运宝箱", 5), ("女娲石", 1), ("七品玄晶", 1), ("转生石", 3)), ["傲天神戒"], intervalText=words)

    add("通天教主", "通天塔顶", 11110470, 9, 9114, "bossbg2.png",
        drops("通天教主", ("转生石", 5), ("神螺(神器积分)", 3), ("八品玄晶", 1)), ["天威套装", "转生石", "神器积分", "奔雷剑法、流星火雨、月灵召唤"],
        interval=240, limit=1)
    for rebirth, (name, mapname, suit) in enumerate((("天威魔尊", "天威秘境", "天威"), ("神皇魔尊", "神皇秘境", "神皇"),
                                                     ("太虚魔尊", "太虚秘境", "太虚")), 1):
        items = [["金币", 2000000], ["转生石", 4 + 2 * rebirth], ["神螺(神器积分)", 3], [f"{suit}头盔·武威", 1], [f"{suit}头盔·烈焰", 1],
                 [f"{suit}头盔·无极", 1]]
        add(name, mapname, 11010400, 9, 9000 + rebirth, "bossbg3.png", items, [suit + "套装", "转生石", "", "奔雷剑法、流星火雨、月灵召唤"],
            interval=180, limit=rebirth)
    write("propBoss", rows)
    write_lists("newboss", [[[1, 2]], [[3, 4]], [[5, 6]]])

    guardians = (("头饰", "战场·荒原", 9103), ("挂饰", "战场·暗殿", 9105), ("披风", "战场·海魂", 9101), ("护肩", "战场·冰原", 9102))
    write("propShengZhuangZC", [
        {"id": i, "name": f"[{part}]圣魂卫士", "mapname": mapname, "interval": 30, "bloodType": 6, "res_id": look,
         "bg_name": backgrounds[4 + i % 3], "drop": [part + "碎片"],
         "drop_items": [[part + "碎片", 10], ["转生石", 3], ["金币", 1000000], ["魂石(100)", 2], ["高级祈灵玉", 5], ["七品玄晶", 1],
                        ["神螺(神器积分)", 2], ["幸运宝箱", 3]]}
        for i, (part, mapname, look) in enumerate(guardians, 1)])

    grades = (("普通", 3600, (("山贼头目", "山贼密道"), ("猛虎妖将", "虎穴深处"), ("蛇妖护法", "水晶密室"), ("雪妖统领", "冰封密室"))),
              ("进阶", 7200, (("血刀狂魔", "血刀洞府"), ("玄冰魔女", "玄冰洞府"), ("幽冥道人", "幽冥洞府"), ("雷霆巨兽", "雷霆洞府"))),
              ("高级", 14400, (("破军魔将", "破军魔殿"), ("焚天魔将", "焚天魔殿"), ("噬魂魔将", "噬魂魔殿"), ("灭世魔将", "灭世魔殿"))))
    personal = []
    for tag, (_, seconds, names) in enumerate(grades, 1):
        for i, (name, mapname) in enumerate(names):
            personal.append([len(personal) + 1, tag, name, mapname, seconds, 9101 + (tag * 4 + i) % 14, backgrounds[(tag + i) % 7],
                             [["金币", 200000 * tag], [("四品玄晶", "五品玄晶", "六品玄晶")[tag - 1], 1], ["高级祈灵玉", tag],
                              ["进阶石", 5 * tag], ["魂石(10)", 5 * tag], ["神螺(神器积分)", tag]]])
    write_lists("propPersonalBoss", personal)

    places = ((3, 600000), (2, 480000), (2, 400000), (2, 340000), (2, 320000), (2, 300000), (1, 280000), (1, 260000), (1, 240000),
              (1, 220000), (1, 200000))
    write_lists("rankPrizeInfo", [["[世界]" + name, [[[name + "魂魄", n], ["金币", gold], ["高级祈灵玉", n], ["魔石", n]]
                                                  for n, gold in places]] for name, _, _ in world])


def games_of_chance():
    write_lists("propBaoXiang", [
        [1, 10768, 10771, 100, "青铜宝箱", [[10144, 2], [10138], [10179, 2], [10231, 2], [19001, 10000000], [19007, 200000],
                                        [19007, 300000], [19009, 600]]],
        [2, 10769, 10772, 300, "白银宝箱", [[10132, 3], [10088], [10155], [10113], [10519], [10141], [19007, 1000000],
                                        [19009, 1800]]],
        [3, 10770, 10773, 500, "黄金宝箱", [[10298], [10088], [10157], [10520], [10141, 2], [10232], [19007, 12000000],
                                        [19009, 3000]]]])

    first = [[10231], [10860], [10415, 50, True], [10136, 3], [19007, 200000], [10141, 3], [10857], [19001, 500000], [10172, 3],
             [10847], [10144, 2], [10138, 2], [10519, 2], [19009, 200], [10179], [10132], [10450], [10093, 2], [19007, 300000],
             [10451, 2], [10281], [10086, 2], [10265, 2], [10847], [10163, 2], [19001, 800000]]
    # Further up the same kinds of things lie, only better ones.
    better = {10231: 10232, 10860: 10857, 10857: 10854, 10144: 10146, 10519: 10520, 10132: 10133, 10093: 10094, 10451: 10452,
              10281: 10282, 10086: 10088, 10265: 10267, 10163: 10164, 10136: 10136}
    floors = [first]
    for _ in range(2):
        floors.append([[better.get(cell[0], cell[0])] + [count * 2 if cell[0] >= 19000 else count for count in cell[1:2]] + cell[2:]
                       for cell in floors[-1]])
    great = ([[10848], [10298], [10851], [19001, 1000000]], [[10849], [10521], [10852], [19001, 3000000]],
             [[10850], [10854], [10853], [19001, 8000000]])
    write_lists("boardFloors", [[i + 1, cells, great[i]] for i, cells in enumerate(floors)])

    boxes = ("10145 10146 10147 10172 10173 10415 10416 10231 10132 10133 10163 10164 10153 10155 10086 10087 10093 10094 10265 "
             "10266 10300 10301 10310 10320 10330 10449 10454 10128 10179 10281 10138",
             "20159 20160 20161 40158 40159 40160 20117 20118 20119 30114 35114 10148 10149 10150 10159 10160 10088 10113 10172 "
             "10298 10232 10268 10269 10304 10141",
             "50301 50311 50321 50331 50341 50351 50361 50371 10455 10456 10457 10458 10459 10460 10461 10462 10450 10451 10452 10453")
    write_lists("propXunBaoBox", [[i + 1, price, price * 5, [[int(id)] for id in ids.split()]]
                                  for i, (price, ids) in enumerate(zip((200, 200, 500), boxes))])

    write_lists("propAllKillTigerItem", [[prize] for prize in ([10520], [10037], [10232], [10148], [10172, 5], [10298], [12016])])
    write_lists("propServerGift", [
        [2000, [[10307], [10206, 2, True], [10819, 2, True], [10756, 2, True], [10520, 2, True]]],
        [5000, [[10308], [10207, 3, True], [10820, 3, True], [10756, 3, True], [10520, 3, True]]],
        [10000, [[10309], [10208, 5, True], [10821, 5, True], [10298, 30, True], [10520, 5, True]]]])


def soul_stone_shop():
    rows = []
    for i, (vessel, level, price) in enumerate((("圣武", 40, 210), ("威武", 45, 525), ("洪武", 50, 1050), ("尊武", 55, 2100),
                                                ("神威", 60, 4200)), 1):
        rows.append([i, f"魂器·{vessel}[7天]", 1, level, "", price, f"dhhq{i}"])

    # Each job's set of level 46 to 49 is sold; each of its pieces can be exchanged for that of the next set.
    slots = ((40000, "头盔", 46, 51), (70000, "项链", 48, 54), (60000, "护腕", 48, 53), (50000, "戒指", 49, 54), (90000, "腰带", 47, 52),
             (100000, "靴", 47, 52))
    jobs = ((0, 4, "战士", "zs", "武尊", "无双"), (1, 2, "法师", "fs", "法尊", "无妄"), (2, 3, "道士", "ds", "道尊", "无为"))
    for job, page, word, code, first, second in jobs:
        for i, (slot, piece, level, _) in enumerate(slots, 1):
            rows.append([len(rows) + 1, first + piece, page, level, word, 50, f"50{code}{i}"])
        for i, (slot, piece, _, level) in enumerate(slots, 1):
            rows.append([len(rows) + 1, second + piece, page, level, word, 100, f"55{code}{i}", slot + 16 + job, slot + 19 + job])

    for i, (name, price) in enumerate((("魂石(10)", 10), ("魂石(50)", 50), ("魂石(100)", 100), ("魂石(1000)", 1000)), 1):
        rows.append([len(rows) + 1, name, 5, 1, "", price, f"hsb{i}"])
    write_lists("propSoulStone", rows)


if __name__ == "__main__":
    activities()
    bosses()
    games_of_chance()
    soul_stone_shop()
