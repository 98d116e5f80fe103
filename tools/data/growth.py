#!/usr/bin/env python3
"""Writes the tables of the ways to grow: gems, treasure, soul protection, god power, mounts, atlas, achievements."""
from tables import write_lists

DIGITS = "一二三四五六七八九十"


def numeral(n):
    return DIGITS[n - 1] if n <= 10 else "十" + DIGITS[n - 11]


def gems():
    # Attribute indexes (Gems.h): 2 life; lowest and highest of defences 6, 8 and 10, 12, of attacks 14, 16 and so on.
    highest = (1, 2, 4, 8, 16, 32, 48, 72, 108, 160)
    lowest = (0, 1, 2, 4, 8, 16, 24, 36, 54, 80)
    fight = (3, 7, 14, 28, 56, 112, 168, 252, 378, 560)
    inlay, merge = [], []
    for colour in range(4):
        for grade in range(10):
            id, low, high = 10300 + colour * 10 + grade, lowest[grade], highest[grade]
            attributes = ([[14, low], [16, high], [18, low], [20, high], [22, low], [24, high]], [[6, low * 2], [8, high * 2]],
                          [[10, low * 2], [12, high * 2]], [[2, high * 15]])[colour]
            inlay.append([id, 1000 * 3 ** grade, colour + 1, [a for a in attributes if a[1]] + [[25, fight[grade]]]])
            if grade < 9:
                merge.append([id, 3, id + 1, 2000 * 2 ** grade, (100, 95, 90, 80, 70, 60, 50, 40, 30)[grade]])
    write_lists("xj_data", inlay)
    write_lists("hc_data", merge)
    write_lists("hcfu_data", [[10093, 10], [10094, 20], [10095, 40]])


def composing():
    crystals = [*range(10142, 10152), 10225, 10226]
    rows = [[id, 1, 3, 500 * 2 ** i, up] for i, (id, up) in enumerate(zip(crystals, crystals[1:]))]
    rows.append([10264, 1, 3, 500, 10143])
    rows += [[id, 2, 5, 0, up] for id, up in ((10139, 10284), (10284, 10285), (10285, 10286))]
    rows += [[id, 3, 5, 0, id + 1] for id in (10163, 10164)]
    write_lists("MERGE_ITEM_INFO", sorted(rows))
    write_lists("MERGE_ITEM_MAX", [[10165, 3, "五倍宝典已是最高倍数"], [10226, 1, "十二品玄晶已是最高品级"],
                                   [10286, 2, "杜康酒(20年)已是最高年份"]])


def magic_treasure():
    names = ("赤焰葫芦 三阳葫芦 神火葫芦 紫晶玄珠 阴雷玄珠 九天玄珠 昆仑阴阳镜 法华金刚镜 玲珑宝塔 紫金钵盂 "
             "定海神针 太极图卷 盘龙玉印 乾坤宝鼎 混沌古钟 鸿蒙至宝").split()
    first = [1, 5, 20, 40, 46, 47, 48, 50, 51, 52]
    second = [106, 109, 111, 114, 116, 118, 121, 123, 126, 128]
    starts = ((200, 3), (345, 4), (560, 6), (860, 9), (1290, 13), (1878, 18), (2660, 26), (3760, 37), (5300, 52),
              (7450, 74), (10400, 104), (14500, 145), (20200, 200), (28000, 280))
    stones = [first, second] + [[start + step * star for star in range(10)] for start, step in starts]
    write_lists("fabao_data", [[i + 1, name, 1101 + i, stones[i]] for i, name in enumerate(names)])

    spirits = "初灵 火灵 水灵 木灵 金灵 土灵 雷灵 风灵 月灵 日灵".split()
    rows = []
    for i, name in enumerate(spirits):
        start = 5 + 15 * i + 10 * i * i
        rows.append([i + 1, name, 1201 + i, [start + (2 + 3 * i) * star for star in range(10)]])
    write_lists("fabaoqiling_data", rows)


    stars = []
    for stage, name in enumerate(names):
        for star in range(1, 11):
            # The first stage grows evenly; later ones take bigger steps.
            level = stage * 10 + star
            value = star if stage == 0 else round(level * (1 + stage * 0.35))
            crit = 4 * level
            score = 21 * value + ({1: 2, 8: -1}.get(star, 0) if stage == 0 else 0)
            stars.append([stage * 10 + star, stage + 1, star, name, value // 4, max(1, value // 2), value // 5,
                          max(1, round(value * 0.3)), value, value * 2, value, value * 2, value, value * 2, crit, 4 * value,
                          crit, crit, score])
    for stage, name in enumerate(spirits):
        for star in range(11):
            value = 5 + stage * 14 + star * (1 + stage // 2)
            stars.append([stage * 100 + star + 10000, stage + 1, star, name, value // 2, value, value // 3, value // 2, value,
                          value * 2, value, value * 2, value, value * 2, 3 * value, 5 * value, 3 * value, 3 * value, 20 * value])
    write_lists("propFaBao", stars)


def between(points, level):
    """A value on the way between known ones, growing by a constant factor."""
    for (from_level, low), (to_level, high) in zip(points, points[1:]):
        if level <= to_level:
            return round(low * (high / low) ** ((level - from_level) / (to_level - from_level)))


def soul_protection():
    # Attacks by grade of ten levels: the lower bound, the upper one at the grade's end and its step. The first grades
    # begin slowly.
    lowest = (0, 12, 24, 36, 48, 72, 96, 120, 156, 192, 240, 300, 420, 600, 840, 1200)
    highest = (10, 20, 40, 60, 80, 120, 160, 200, 260, 320, 400, 500, 700, 1000, 1400, 2000)
    steps = (1, 1, 2, 2, 2, 4, 4, 4, 6, 6, 8, 10, 20, 30, 40, 60)
    slow = {11: 12, 21: 24, 22: 25, 31: 44, 32: 45}
    gathered = ((50, 30), (60, 60), (70, 70), (80, 75), (90, 150), (100, 300), (110, 400), (120, 500), (130, 600), (140, 800),
                (150, 1000), (200, 1200), (250, 1500), (300, 2000), (350, 2500), (400, 3000))
    scores = ((1, 54), (10, 88), (20, 176), (50, 656), (100, 3616), (160, 30143))
    # Character level and gold of the first levels; the first level of a grade costs soul stones instead.
    first = [(10, 4000)] + list(zip((10, 10, 13, 15, 15, 15, 18, 18, 18), range(500, 901, 50)))
    first += [(20, 0)] + list(zip((23, 23, 23, 25, 25, 25, 28, 28), range(2000, 2701, 100)))
    stones = (50, 100, 200, 350, 600, 900, 1300, 1800, 2500, 3500, 5000, 7000, 10000, 14000, 20000)

    rows = [[0]]
    for level in range(1, 161):
        grade, place = (level - 1) // 10, (level - 1) % 10
        need_level, gold = first[level - 1] if level < 20 else (min(80, 28 + (level - 19) * 13 // 20), 2800 + 40 * (level - 19) ** 2)
        items = [["聚魂珠", grade - 3]] if place == 0 and grade >= 5 else []
        low = lowest[grade] if grade else (1, 1, 1, 3, 3, 3, 6, 6, 6, 6)[place]
        high = slow.get(level, highest[grade] - steps[grade] * (9 - place))
        rows.append([level, need_level, stones[grade - 1] if place == 0 and grade else 0, 0 if place == 0 and grade else gold,
                     items, 300, 2, low, high, between(scores, level), list(gathered[grade])])
    write_lists("soulLevels", rows)


def mounts():
    rows = []
    strength = {1: 5, 2: 12, 3: 24, 4: 10, 5: 22, 6: 40, 7: 30, 8: 55, 9: 90, 13: 130, 14: 200, 15: 300}
    for mount, base in strength.items():
        for tier in range(1, 11):
            value = round(base * (0.4 + 0.06 * tier))
            attack, defence = [value, value * 2], [value // 2, value]
            ignored = max(0, mount - 12) * 2 + (tier == 10)
            rows.append([mount * 100 + tier, defence, defence, attack, attack, attack, ignored, ignored, value * 12])
    for mount, value in ((10, 40), (11, 60), (12, 90), (16, 50)):
        attack, defence = [value, value * 2], [value // 2, value]
        rows.append([mount * 100 + 1, defence, defence, attack, attack, attack, 1, 1, value * 12])
    for mount, value in ((13, 60), (14, 100), (15, 160)):  # the timed dragon
        attack, defence = [value, value * 2], [value // 2, value]
        rows.append([mount * 1000 + 1, defence, defence, attack, attack, attack, 2, 2, value * 12])
    write_lists("propHorseAdds", rows)


def god_power():
    # Physical and magic defence, life, share of damage absorbed.
    levels = ((3, 5, 2, 3, 100, 1), (6, 10, 4, 6, 200, 2), (12, 20, 8, 12, 400, 4), (18, 30, 12, 18, 600, 6),
              (24, 40, 16, 24, 800, 8), (36, 60, 24, 36, 1000, 10), (48, 80, 32, 48, 1200, 12), (60, 100, 40, 60, 1400, 14),
              (78, 130, 52, 78, 1600, 16), (96, 160, 64, 96, 2000, 20), (120, 200, 80, 120, 2500, 20),
              (150, 250, 100, 150, 3000, 20))
    points = (500, 1500, 4000, 8000, 15000, 25000, 40000, 60000, 90000, 150000, 250000, 300000)
    rows = []
    for i, (ac, ac2, mac, mac2, hp, absorbed) in enumerate(levels):
        title = ("神威附体", "至尊附体")[i - 10] if i >= 10 else numeral(i + 1) + "级神力"
        rows.append([i + 1, title, [f"物理防御 +{ac}-{ac2}", f"魔法防御 +{mac}-{mac2}", f"生命上限 +{hp}", f"伤害吸收 +{absorbed}%"],
                     min(80, 30 + 5 * i), points[i]])
    write_lists("GODPOWER_DESC", rows)


def soul_atlas():
    pages = (("山贼大王 白虎王 海蛇妖王 万年蜘蛛精 冰雪女王 骷髅教主", 10, 100), ("地煞 毒煞 血煞 天煞", 15, 200),
             ("江摩云 风振天 冥海王", 20, 400), ("江洋大盗 暗翼雷龙 地狱炎魔 通天教主 至尊魔龙", 30, 800))
    looks = (*range(9101, 9116), 9001, 9002, 9003)
    kinds = ("物理攻击", "魔法攻击", "道术攻击")
    entries, atlas = [], []
    for page, (bosses, fragments, charge) in enumerate(pages, 1):
        ids = []
        for boss in bosses.split():
            id = len(entries) + 1
            ids.append(id)
            gain = 4 * page * page + 2 * len(ids)
            attack = [f"{kind} +{gain}-{gain * 2}" for kind in kinds]
            entries.append([id, page, boss, looks[id - 1], 10463 + id, fragments * (2 if boss == "至尊魔龙" else 1),
                            charge, [f"三系攻击 +{gain}-{gain * 2}", f"生命上限 +{gain * 12}"], attack])
        atlas.append([page, ids, [f"物理防御 +{8 * page * page}", f"魔法防御 +{6 * page * page}",
                                  f"生命上限 +{100 * page * page}"]])
    write_lists("tujianTB", entries)
    write_lists("sortTujian", atlas)


def achievements():
    rows = []

    def series(first, tag, list_number, goals, mb, name, bound, points):
        """A goal in steps: names are given, or made from a pattern with the step's count."""
        for i, goal in enumerate(goals):
            title = name[i] if isinstance(name, (list, tuple)) else name.format(goal)
            rows.append([first + i, tag, title, mb.format(goal), goal, bound * (i + 1), points * (i + 1), list_number])

    for i, (name, mb) in enumerate((
            ("结伴而行", "第一次加入队伍"), ("以武会友", "添加第一位好友"), ("同气连枝", "加入一个行会"),
            ("初试锋芒", "第一次强化装备"), ("日行千里", "第一次骑上坐骑"), ("物尽其用", "第一次回收装备"),
            ("声传四海", "第一次使用传音喇叭"), ("死里逃生", "第一次原地复活"), ("琳琅满目", "第一次在商城购物"),
            ("喜结连理", "与心仪之人结为夫妻"), ("寻宝奇缘", "完成第一次寻宝"), ("镶金嵌玉", "镶嵌第一颗宝石"))):
        rows.append([1001 + i, 1, name, mb, 1, 50, 20, 1])

    series(1101, 2, 2, (1, 10, 50, 100, 300, 1000), "累计在线{}小时", "累计在线{}小时", 50, 30)
    series(1201, 2, 3, (2, 3, 7, 15, 30), "连续登录{}天", "持之以恒({}天)", 50, 30)
    series(1301, 7, 4, (7, 30, 60, 100, 200, 365), "累计登录{}天", "江湖常客({}天)", 100, 50)
    series(1401, 3, 5, (20, 30, 40, 50, 55, 60, 65, 70, 80), "人物等级达到{}级",
           "初出茅庐 小有所成 崭露头角 独当一面 名动一方 威名远扬 登堂入室 炉火纯青 登峰造极".split(), 100, 50)
    series(1501, 5, 6, (10, 100, 500, 1000, 5000, 10000), "拥有金币{}万",
           "小富即安 家境殷实 腰缠万贯 富甲一方 金玉满堂 富可敌国".split(), 50, 40)
    series(1601, 6, 7, (3, 5, 7, 8, 9, 10, 11, 12), "将一件装备强化至+{}",
           "百炼成钢 千锤百炼 锋芒毕露 神兵初成 削铁如泥 鬼斧神工 惊天地泣鬼神 巧夺天工".split(), 100, 60)
    series(1701, 6, 8, (3, 5, 7, 9, 10, 12), "合成一颗{}品玄晶", "点石成晶({}品)", 50, 40)
    series(1801, 4, 9, (100, 1000, 5000, 10000, 50000, 100000, 500000), "累计消灭{}只怪物",
           "牛刀小试 斩妖除魔 杀伐果断 万夫莫敌 血染征袍 尸山血海 屠魔之神".split(), 50, 40)
    for i, (boss, level) in enumerate((("山贼大王", 1), ("白虎王", 2), ("海蛇妖王", 3), ("冰雪女王", 4), ("骷髅教主", 5),
                                       ("暗翼雷龙", 8), ("地狱炎魔", 10), ("至尊魔龙", 20))):
        rows.append([1851 + i, 4, f"讨伐{boss}", f"参与击败{boss}", 1, 50 * level, 40 * level, 9])
    write_lists("achieveData", rows)


if __name__ == "__main__":
    gems()
    composing()
    magic_treasure()
    soul_protection()
    god_power()
    mounts()
    soul_atlas()
    achievements()
