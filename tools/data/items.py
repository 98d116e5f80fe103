#!/usr/bin/env python3
"""Writes the item tables: res/data/propItem.json, propItemPlus.json and ItemPlus.json. Every other table in res/data is
its own source.

What has character stands in items/*.txt, one file a feature; common.txt explains the lines. Here are the rules that
give families their rows: equipment by level, job and gender, gems by colour and grade, and so on.

    tools/data/items.py            after a change, and to resolve a merge conflict in one of the three tables
    tools/data/items.py --check    writes nothing; fails when a table is not what its sources give
"""
import glob
import json
import os
import re
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
DATA = os.path.join(HERE, "..", "..", "res", "data")
MARK = "written by tools/data/items.py: change its sources, not this file"
DAY = 24 * 60
DIGITS = "一二三四五六七八九十"
JOBS = ("战士", "法师", "道士")
ATTACK = ("dc", "mc", "sc")  # by job

items = {}
bonuses = {}       # plus id -> row
bonus_groups = {}  # type id -> group


def add(id, name, **fields):
    assert id not in items, f"{id} {name}: stands twice"
    items[id] = {"id": id, "name": name, "icon_id": id, **{k: v for k, v in fields.items() if v}}


def add_bonuses(group, rows):
    """Rows of (need_type, need_param1, fields), at most ten."""
    for tier, (kind, threshold, fields) in enumerate(rows):
        bonuses[group * 10 + tier] = {"id": group * 10 + tier, "need_type": kind, "need_param1": threshold, **fields}


def numeral(n):
    return DIGITS[n - 1] if n <= 10 else "十" + DIGITS[n - 11]


def rounded(value, digits=2):
    """Prices look made by people: two leading digits, the rest zeros."""
    value = int(value)
    unit = 10 ** max(0, len(str(value)) - digits)
    return value // unit * unit


# ---- Consumables and other things that are not worn -------------------------------------------------------------

def read_list(path):
    for line in open(path, encoding="utf-8"):
        if not line.strip() or line.startswith("#"):
            continue
        id, name, quality, price, desc, more = (part.strip() for part in line.split("|"))
        fields = {"duidie": 99, "duramax": 1}
        fields.update((key, int(value)) for key, value in re.findall(r"(\w+)=(-?\d+)", more))
        add(int(id), name, desc=desc.replace("/", "<br>"), shape=int(quality), price=int(price), **fields)


def material(id, name, quality, desc, **fields):
    add(id, name, **{"shape": quality, "desc": desc, "sub_type": 1, "duidie": 99, "duramax": 1, **fields})


def add_families():
    gems = (("攻击宝石", "镶嵌后提升攻击"), ("物防宝石", "镶嵌后提升物理防御"),
            ("魔防宝石", "镶嵌后提升魔法防御"), ("生命宝石", "镶嵌后提升生命上限"))
    for colour, (name, effect) in enumerate(gems):
        for grade in range(1, 11):
            material(10300 + colour * 10 + grade - 1, numeral(grade) + "级" + name, (grade + 3) // 2, effect + "。",
                     sub_type=12, duramax=grade, price=1000 * 3 ** (grade - 1))
        material(10432 + colour, name + "袋", 4, f"打开后获得一颗一至三级{name}。", sub_type=14)
    for grade in range(1, 8):
        material(10399 + grade, numeral(grade) + "级宝石宝箱", min(6, grade + 1),
                 f"打开后随机获得一颗{numeral(grade)}级宝石。", sub_type=14)
    for grade in range(1, 5):
        material(10436 + grade, numeral(grade) + "级宝石袋", grade + 1, f"打开后随机获得一颗{numeral(grade)}级宝石。",
                 sub_type=14)

    for grade in range(1, 13):
        made = f"<br>三根{numeral(grade - 1)}级灵羽可兑换一根。" if grade > 1 else ""
        material(10264 + grade, numeral(grade) + "级灵羽", (grade + 1) // 2, "升级羽翼的材料。" + made)

    bosses = ("山贼大王 白虎王 海蛇妖王 万年蜘蛛精 冰雪女王 骷髅教主 地煞 毒煞 血煞 天煞 江摩云 风振天 冥海王 "
              "江洋大盗 暗翼雷龙 地狱炎魔 通天教主 至尊魔龙").split()
    values = [5] * 6 + [10] * 4 + [20] * 3 + [30] * 4 + [60]
    for i, (boss, value) in enumerate(zip(bosses, values)):
        material(10464 + i, boss + "魂魄", 3 + min(3, value // 10), f"{boss}的残魂，用于炼魂。<br>充能可获得{value}点魂值。")

    books = ("破天斩", "奔雷剑法", "龙息气焰", "流星火雨", "气功波", "月灵召唤")
    for i, skill in enumerate(books):
        for level in range(1, 4):
            gain = f"升至{level}级" if level > 1 else "的熟练度+100"
            material(10501 + i * 3 + level - 1, f"{skill}({level}级)", 5 + i % 2,
                     f"研读后，已学会的{skill}{gain}。<br>限{JOBS[i // 2]}。", sub_type=16, duidie=20, needjob=i // 2 + 1,
                     zslevel=i % 2, needlevel=70, price=20000 * 3 ** (level - 1))
    names = {row[0]: row[1] for row in json.load(open(os.path.join(DATA, "SKILL_NAME_LIST.json"), encoding="utf-8"))}
    learnt = ({101: 1, 102: 5, 103: 7, 104: 24, 105: 31, 106: 32},
              {401: 5, 405: 7, 402: 17, 409: 22, 411: 24, 412: 31, 414: 32},
              {502: 1, 501: 5, 504: 7, 503: 17, 506: 22, 509: 24, 508: 31, 513: 32})
    for job, levels in enumerate(learnt):
        for skill, level in levels.items():
            material(10500 + skill, "技能书·" + names[skill], 1 + level // 10,
                     f"达到{level}级后研读，{names[skill]}的熟练度+100。<br>限{JOBS[job]}。", sub_type=16, duidie=20,
                     needjob=job + 1, needlevel=level, price=rounded(level ** 2 * 40 + 100))

    for level in range(1, 13):
        material(19022 + level, f"会员护体·{numeral(level)}级", (level + 1) // 2, f"VIP{level}专享的护体效果，长久不散。",
                 sub_type=15, duidie=1)


# ---- Equipment --------------------------------------------------------------------------------------------------

def power(row):
    """The score that views compare: what the attributes of a row are worth."""
    attacks = sum(row.get(k, 0) + row.get(k + "2", 0) for k in ("dc", "mc", "sc"))
    defence = sum(row.get(k, 0) + row.get(k + "2", 0) for k in ("ac", "mac"))
    rest = row.get("max_hp", 0) * 0.12 + row.get("max_mp", 0) * 0.05 + 8 * (row.get("hit", 0) + row.get("dge", 0))
    shares = 60 * (row.get("max_hp_pres", 0) + row.get("luck", 0)) + 40 * row.get("xishou_pres", 0)
    return round(attacks + defence * 0.8 + rest + shares)


def attribute(level):
    """Upper attack of a weapon of this level; every other attribute is a share of it."""
    return 4 + 0.35 * level + 0.022 * level * level


BLUE = 4  # a quality


def quality(level):
    return next(q for q, top in enumerate((10, 30, 40, 50, 65, 999), 1) if level < top)


def wear(id, name, level, attributes, icon, job=None, **fields):
    """A piece of equipment with what follows from its level. `job` counts from 0."""
    row = {k: round(v) for k, v in attributes.items()}
    row.update(shape=quality(level), needlevel=level, duramax=7000 + 200 * level,
               price=rounded(80 + 50 * level ** 1.8), weight=5 + level // 5)
    # Up to level 35 a piece is worth a tenth of a level, from 45 on a fiftieth.
    row["huishou_exp"] = rounded(max(10, level ** 2 * (1 + max(0, level - 35) ** 2 / 25)))
    if level >= 30:
        row["gongxian"] = level // 5
    if row["shape"] >= BLUE:
        row["hunshi"] = level // 5 - 6
    if job is not None:
        row.update(needjob=job + 1, desc="职业" + JOBS[job])
    row["fight"] = power(row)
    add(id, name, icon_id=icon, **{**row, **fields})


def pair(key, upper, lower=0.5):
    return {key: upper * lower, key + "2": upper}


# Where a slot's type ids begin, its name, and its attributes as shares: the job's attack, physical and magic
# defence, life; then what else it gives at level 100.
SLOTS = (
    (40000, "头盔", 0.10, 0.32, 0.28, 1.0, {}),
    (50000, "戒指", 0.32, 0.00, 0.00, 0.0, {"hit": 4}),
    (60000, "护腕", 0.20, 0.14, 0.12, 0.0, {"hit": 3}),
    (70000, "项链", 0.38, 0.00, 0.00, 0.5, {"luck": 1}),
    (90000, "腰带", 0.00, 0.24, 0.22, 1.5, {}),
    (100000, "靴", 0.00, 0.26, 0.20, 0.5, {"dge": 4}),
)
WEAPONS = ("战刀", "法杖", "道剑")
CLOTHES = (("战甲", "法袍", "道袍"), ("战衣", "法衣", "道衣"))  # men's, women's


def share(level, job, attack, defence, magic, life, extra):
    top = attribute(level)
    row = {**pair(ATTACK[job], top * attack), **pair("ac", top * defence), **pair("mac", top * magic),
           "max_hp": top * 2 * life, **{k: v * level // 100 for k, v in extra.items()}}
    return {k: v for k, v in row.items() if round(v) > 0}


def add_weapon(id, name, level, job, icon, scale=1.0, **fields):
    top = attribute(level) * scale
    row = pair(ATTACK[job], top)
    if job:
        row.update(pair("dc", top * 0.4))
    if level >= 50:
        row["hit"] = level // 10
    wear(id, name, level, row, icon, job, **{"res_id": icon % 1000 - 700, **fields})


def add_clothes(id, name, level, job, icon, gender, scale=1.0, **fields):
    top = attribute(level) * scale
    row = {**pair("ac", top * 0.75), **pair("mac", top * 0.55), "max_hp": top * 3}
    if level >= 60:
        row.update(xishou_prob=level // 20, xishou_pres=level // 20)
    wear(id, name, level, row, icon, job, res_id=icon % 1000 - 700 + 1000 * gender, **fields)


def icon(slot, grade, job):
    """The slot's first type id, plus 800, plus the grade from 1, with 30 numbers for each job.

    Their looks (res_id) are numbered alike: 100 plus the grade, 30 numbers a job, women's clothes 1000 higher.
    """
    return slot + 800 + grade + 30 * job


# level, type ids within the weapon, clothes and other slots, the names of the three jobs
SETS = (
    (1, 1, 1, 1, "新兵 学徒 道童"),
    (10, 4, 4, 4, "精铁 青藤 松纹"),
    (20, 7, 7, 7, "虎贲 流火 云鹤"),
    (25, 10, 10, 10, "破军 凝霜 清虚"),
    (30, 13, 13, 13, "铁血 惊雷 玄清"),
    (35, 40, 40, 40, "龙吟 神辅 天玄"),
    (40, 43, 43, 43, "霸王 封魔 驭风"),
    (45, 46, 46, 46, "武神 法神 天尊"),
    (46, 16, 16, 16, "武尊 法尊 道尊"),
    (48, 159, 150, 158, "破晓 星辰 流云"),
    (50, 49, 49, 49, "绝世 凌霄 鸿羽"),
    (51, 19, 19, 19, "无双 无妄 无为"),
    (55, 52, 52, 52, "惊天 御天 降天"),
    (60, 117, 114, 110, "震岳 焚天 太清"),
    (65, 129, 117, 113, "擎天 炽天 问天"),
    (70, 126, 120, 116, "九霄 九幽 九华"),
    (80, 135, 123, 119, "沧溟 星陨 归元"),
    (90, 147, 126, 122, "混沌 太初 鸿蒙"),
    (100, 150, 129, 125, "永恒 无疆 大罗"),
)
# Sets whose pieces open one after the other: levels above the set's for hat, ring, bracelet, necklace, belt, boots.
STEPS = {46: (0, 3, 2, 2, 1, 1), 51: (0, 3, 2, 3, 1, 1)}
FIRST_WEAPONS = {1: ("生铁短刀", "柳木短杖", "桃木剑"), 10: ("精钢长刀", "青藤法杖", "松纹古剑"),
                 20: ("虎头战刀", "流火法杖", "云鹤长剑")}


def add_sets():
    for grade, (level, weapon, clothes, other, names) in enumerate(SETS, 1):
        for job, name in enumerate(names.split()):
            own = FIRST_WEAPONS.get(level)
            add_weapon(20000 + weapon + job, own[job] if own else name + WEAPONS[job], level, job,
                       icon(20000, grade, job))
            for gender in (0, 1):
                add_clothes(30000 + 5000 * gender + clothes + job, name + CLOTHES[gender][job], level, job,
                            icon(30000 + 5000 * gender, grade, job), gender)
            steps = STEPS.get(level, (0,) * 6)
            for (slot, piece, *shares), step in zip(SLOTS, steps):
                # Belts and boots of the set of the first login days begin at other numbers.
                number = 152 if level == 48 and slot >= 90000 else other
                wear(slot + number + job, name + piece, level + step, share(level, job, *shares),
                     icon(slot, grade, job), job)

        if level >= 60:
            add_set_bonuses(level, weapon, clothes, other)


def add_set_bonuses(level, weapon, clothes, other):
    """Strengthened pieces of the high sets unlock bonuses; the weapon of each job has its own group."""
    scale = 1 + (level - 60) / 20
    first = {60: 100, 65: 128, 70: 131, 80: 134, 90: 137, 100: 140}[level]
    for job, key in enumerate(ATTACK):
        add_bonuses(first + job, [
            (200, 3, {"max_hp_pres": 1}),
            (200, 5, {"mac": round(6 * scale), "mac_max": round(10 * scale)}),
            (200, 7, {"ac": round(12 * scale), "ac_max": round(20 * scale)}),
            (200, 9, {key: round(30 * scale), key + "_max": round(50 * scale)}),
        ] + ([(200, 12, {"max_hp_pres": 5}), (202, 5, {"luck": 1})] if level > 60 else []))
        bonus_groups[20000 + weapon + job] = first + job

    group = {60: 109, 65: 110, 70: 111, 80: 112, 90: 113, 100: 114}[level]
    add_bonuses(group, [
        (200, 3, {"max_hp": round(100 * scale)}),
        (200, 6, {"ac": round(8 * scale), "ac_max": round(14 * scale)}),
        (200, 9, {"mac": round(8 * scale), "mac_max": round(14 * scale), "dodge": 1}),
        (203, level + 10, {"max_hp_pres": 1}),
    ])
    for job in range(3):
        for id in (30000 + clothes, 35000 + clothes, 40000 + other, 90000 + other, 100000 + other):
            bonus_groups[id + job] = group


def add_point_equipment():
    """Weapons and armour bought with points, older and newer chains. Recycling has a rule of its own for them."""
    kept = {"huishou_exp": 0, "hunshi": 0}
    old = (("天魔流星剑", "灭世惊雷杖", "青龙腾海刀"), ("紫金磐龙刀", "七星龙渊杖", "诛神灭魔剑"),
           ("九龙炽天剑", "九曲蟠龙杖", "九幻亢龙剑"))
    for tier, (id, names) in enumerate(zip((20030, 20033, 20037), old)):
        for job, name in enumerate(names):
            add_weapon(id + job, name, 50 + 10 * tier, job, icon(20000, 20 + tier, job), 1.1, **kept)
    old = (("傲天战", "九幽魔", "太乙道"), ("神威战", "玄天魔", "元始道"), ("皓月神",) * 3)
    for tier, names in enumerate(old):
        for job, name in enumerate(names):
            for gender, end in ((0, "甲" if job == 0 or tier == 2 else "袍"), (1, "衣")):
                add_clothes(30024 + 5000 * gender + 3 * tier + job, f"{name}{end}·{('至尊', '浑元', '北冥')[job]}",
                            50 + 10 * tier, job, icon(30000 + 5000 * gender, 20 + tier, job), gender, 1.1, **kept)

    weapons = (("旋风流星刀", "灭世天雷杖", "封魔流星剑"), ("紫金天龙刀", "天星龙渊杖", "诛仙灭魔剑"),
               ("玄铁破魔刃", "紫金雷鸣杖", "无极玄光剑"), ("轩辕剑·至尊", "轩辕剑·浑元", "轩辕剑·北冥"))
    add_bonuses(150, [(200, 5, {"max_hp_pres": 2}), (200, 9, {"max_hp_pres": 3}),
                      (202, 3, {"luck": 1}), (202, 6, {"accuracy": 5}), (202, 10, {"luck": 2, "max_hp_pres": 5})])
    for tier, names in enumerate(weapons):
        for job, name in enumerate(names):
            id = (20138, 20141, 20144, 20171)[tier] + job
            add_weapon(id, name, 50 + 10 * tier, job, icon(20000, 24 + tier, job), 1.25, shape=6, **kept)
            bonus_groups[id] = 150
            for gender in (0, 1):
                id = (30132, 30135, 30138, 30162)[tier] + 5000 * gender + job
                name = f"{('七煞', '八方', '九五', '轩辕')[tier]}神{'甲衣'[gender]}·{('至尊', '浑元', '北冥')[job]}"
                add_clothes(id, name, 50 + 10 * tier, job, icon(30000 + 5000 * gender, 24 + tier, job), gender, 1.25,
                            shape=6, **kept)
                bonus_groups[id] = 150


def add_rebirth_equipment():
    words = ("武威", "烈焰", "无极")
    tiers = (("天威炎阳剑", "天威炎阳甲", "天威"), ("神皇震威剑", "神皇震威甲", "神皇"), ("太虚纯阳剑", "太虚战甲", "太虚"))
    for tier, (weapon, clothes, name) in enumerate(tiers):
        level, grade = 85 + 10 * tier, 28 + tier
        for job, word in enumerate(words):
            # A rebirth takes five levels from a character of level 80.
            number, rebirth = 401 + 3 * tier + job, {"zslevel": tier + 1, "needlevel": 75, "shape": 6}
            add_weapon(20000 + number, f"{weapon}·{word}", level, job, icon(20000, grade, job), 1.2, **rebirth)
            for gender in (0, 1):
                add_clothes(30000 + 5000 * gender + number, f"{clothes[:-1]}{'甲衣'[gender]}·{word}", level, job,
                            icon(30000 + 5000 * gender, grade, job), gender, 1.2, **rebirth)
            for slot, piece, *shares in SLOTS:
                wear(slot + number, f"{name}{piece}·{word}", level, share(level + 10, job, *shares),
                     icon(slot, grade, job), job, **rebirth)


def add_treasures():
    """Single pieces of renown: prizes of rankings, top-ups and the card lottery."""
    for job, name in enumerate(("开天·至尊", "镇天·浑元", "玄天·北冥")):
        add_weapon(20123 + job, name, 60, job, icon(20000, 23, job), 1.5, shape=6)
    for job, name in enumerate(("屠龙宝刀", "噬魂魔杖", "逍遥仙剑")):
        add_weapon(20132 + job, name, 40, job, 20891 + job, 1.3, shape=5, res_id=119 + 30 * job)

    everybody = {"dc": 60, "dc2": 120, "mc": 60, "mc2": 120, "sc": 60, "sc2": 120}
    shield = {"ac": 70, "ac2": 140, "mac": 60, "mac2": 120, "max_hp": 800}
    for id, name, row in ((49000, "昊天神冠", shield), (59000, "傲天神戒", {**everybody, "hit": 8}),
                          (69000, "昊天护腕", {**everybody, "ac": 20, "ac2": 40}),
                          (79000, "啸天乾坤项链", {**everybody, "luck": 2}), (99000, "通天玉带", shield),
                          (109000, "踏天神靴", {**shield, "dge": 8})):
        wear(id, name, 70, row, id // 10000 * 10000 + 891, shape=6, desc="可遇而不可求的传世珍品。")
    add_bonuses(115, [(200, 6, {"max_hp_pres": 3}), (200, 9, {"ac": 40, "ac_max": 80}), (200, 12, {"dodge": 5})])
    for id in (49000, 99000, 109000):
        bonus_groups[id] = 115


def add_rings():
    for grade, (word, level) in enumerate((("普通", 50), ("高级", 50), ("豪华", 50))):
        for rank, suffix in enumerate(("", "·一阶", "·二阶", "·三阶")):
            strength = (grade + 1) * (rank + 1) * 12
            row = {f"{key}{end}": strength * (2 if end else 1) for key in ATTACK for end in ("", "2")}
            wear(50201 + grade * 4 + rank, word + "结婚戒指" + suffix, level, {**row, "max_hp": strength * 10},
                 50201 + grade * 4 + rank, shape=(3, 5, 6)[grade], desc="执子之手，与子偕老。", gongxian=0, huishou_exp=0, hunshi=0)

    rings = ("麻痹 防御 复活 护身 九宫 记忆 红魔 火焰").split()
    effects = ("攻击时有几率让对方麻痹", "可以抵消一定比例的伤害", "死亡后立即复活", "可以用法力抵消生命消耗",
               "可以增加一定比例的伤害", "可将队友召唤至自己身边", "攻击时可吸取一定的血量", "可以使用爆裂火焰")
    for kind, (name, effect) in enumerate(zip(rings, effects)):
        for level, prefix in enumerate(("", "战神", "战魂", "王者", "神威", "至尊"), 1):
            strength = 10 * level * level
            row = {f"{key}{end}": strength * (2 if end else 1) for key in ATTACK for end in ("", "2")}
            wear(50300 + kind * 10 + level, f"{prefix}{name}戒指", 40, row, 50045 + 10 * kind + level,
                 shape=min(6, level + 2), desc=effect + "。", gongxian=0, huishou_exp=0, hunshi=0)


def add_wings():
    wings = "初羽 青鸾 白鹤 金鹏 赤焰 玄霜 雷霆 紫霄 天罡 凤凰 星河 至尊".split()
    lights = "晨曦 晚霞 月华 星辉 虹霓 极光 流萤 琉璃 霜天 天火 银河 永曜".split()
    cloaks = (1111, 1112, 1113, 2111, 2112, 2113, 3111, 3112, 3113, 4111, 4112, 4113)
    light_cloaks = (5111,) * 5 + (5112,) * 4 + (5113, 5114, 5115)
    for i in range(12):
        strength = 10 + 6 * i + 3 * i * i
        attack = {f"{key}{end}": strength * (2 if end else 1) for key in ATTACK for end in ("", "2")}
        defence = {**pair("ac", strength * 1.4), **pair("mac", strength * 1.2), "max_hp": strength * 12}
        for id, name, row, cloak in ((120001 + i, wings[i] + "之翼", defence, cloaks[i]),
                                     (130001 + i, lights[i] + "光翼", attack, light_cloaks[i])):
            wear(id, name, 35 + 5 * (id >= 130000), row, id, shape=1 + i // 2, res_id=cloak,
                 desc=f"{numeral(i + 1)}级羽翼。", gongxian=0, huishou_exp=0, hunshi=0, price=0)
    add_bonuses(121, [(200, 5, {"max_hp_pres": 1}), (200, 9, {"max_hp_pres": 2}), (200, 12, {"dodge": 3})])
    for i in range(12):
        bonus_groups[120001 + i] = 121


def add_growth_equipment():
    medals = "太极 两仪 三才 四象 五行 六合 七星 八卦 九宫 十方 神威 至尊".split()
    vessels = "神武 圣武 威武 洪武 尊武 神威 至尊 鸿天 昊天 傲天 乾坤 无极".split()
    kept = {"gongxian": 0, "huishou_exp": 0, "hunshi": 0, "price": 0}
    for i in range(12):
        strength = 6 + 5 * i + 3 * i * i
        row = {**pair("ac", strength * 2), **pair("mac", strength * 1.6), "max_hp": strength * 15}
        wear(80001 + i, "伏魔勋章·" + medals[i], 30, row, 80001 + i, shape=1 + i // 2,
             desc="伏魔有功者方可佩戴。", **kept)
        row = {f"{key}{end}": strength * (3 if end else 2) for key in ATTACK for end in ("", "2")}
        wear(110011 + i, "元神魂器·" + vessels[i], 10, row, 110011 + i, shape=1 + i // 2,
             desc="元神所寄，魂力所凝。", **kept)

    # Soul vessels on loan, for three and for seven days.
    for first, days in ((110001, 3), (110006, 7)):
        for i, level in enumerate((40, 45, 50, 55, 60)):
            strength = 10 * (i + 1) * (i + 2)
            row = {f"{key}{end}": strength * (2 if end else 1) for key in ATTACK for end in ("", "2")}
            wear(first + i, f"魂器·{vessels[i + 1]}[{days}天]", level, row, 110001 + i, shape=i + 2,
                 lasttime=days * DAY, desc="魂力随时日消散，到期前回收可得魂石。", **kept)

    for slot, name, shares in ((180000, "头饰", (57, 98, 42, 79, 35)), (190000, "挂饰", (48, 81, 32, 75, 32)),
                               (200000, "披风", (32, 60, 58, 83, 26)), (210000, "护肩", (39, 72, 29, 52, 20))):
        attack, attack2, ac, ac2, hp = (value // 2 for value in shares)
        row = {key: attack for key in ATTACK} | {key + "2": attack2 for key in ATTACK}
        wear(slot, "圣魂" + name, 80, {**row, "ac": ac, "ac2": ac2, "max_hp": hp * 10}, slot, shape=6,
             desc="圣魂卫士所守护的圣装，可升星。", **kept)


def add_fashion():
    """Families of three: for seven days, for thirty, and for ever."""
    families = ((140001, "锦绣华服"), (140004, "江湖侠影"), (140007, "瑞雪冬衣"), (140010, "龙腾盛世"),
                (140016, "墨韵青衫"), (144001, "锦绣罗裙"), (144004, "江湖丽影"), (144007, "瑞雪暖裘"),
                (144010, "凤舞九天"), (144016, "墨韵水袖"), (156011, "桃花扇"), (156014, "青竹伞"),
                (156017, "琉璃灯"), (156020, "糖葫芦"), (156026, "雪人杖"))
    terms = (("(7天)", 7, 300), ("(30天)", 30, 980), ("", 0, 2980))
    for number, (first, name) in enumerate(families):
        for i, (suffix, days, price) in enumerate(terms):
            fashion(first + i, name + suffix, first, days, price, 36 + number % 5 if first < 150000 else 50 + number % 5)
    for i, (term, days) in enumerate((("三日", 3), ("一周", 7), ("永久", 0))):
        fashion(140013 + i, f"新婚礼服({term})", 140013, days, 0, 34)
        fashion(144013 + i, f"新婚婚纱({term})", 144013, days, 0, 34)
    fashion(156101, "元宵花灯(3天)", 156101, 3, 0, 59)


def fashion(id, name, icon, days, price, look):
    women = 1000 if 144000 <= id < 150000 else 0
    gender = "限女性穿着。" if women else "限男性穿着。" if id < 150000 else ""
    add(id, name, icon_id=icon, res_id=look + women, shape=6 if days == 0 else 4, price=price, lasttime=days * DAY,
        duramax=10000, max_hp_pres=3 if days == 0 else 1, fight=180 if days == 0 else 60,
        desc="换上它，走到哪里都是风景。" + ("<br>" + gender if gender else ""))


# ---- The tables -------------------------------------------------------------------------------------------------

def table(rows, block_of=lambda row: 0):
    """The form that src/app/game/data/DataTable.h describes: blocks, each with the columns it needs, one row a line."""
    blocks = {}
    for row in rows:
        blocks.setdefault(block_of(row), []).append(row)
    texts = []
    for rows in blocks.values():
        kinds = {key: type(value) for row in rows for key, value in row.items()}
        values = ([row.get(column, kind()) for column, kind in kinds.items()] for row in rows)
        lines = ",\n".join(json.dumps(row, ensure_ascii=False, separators=(",", ":")) for row in values)
        texts.append('{"note": "%s",\n "columns": %s,\n "rows": [\n%s\n]}' % (MARK, json.dumps(list(kinds)), lines))
    return "[" + ",\n".join(texts) + "]\n"


def make_tables():
    for path in sorted(glob.glob(os.path.join(HERE, "items", "*.txt"))):
        read_list(path)
    add_families()
    add_sets()
    add_point_equipment()
    add_rebirth_equipment()
    add_treasures()
    add_rings()
    add_wings()
    add_growth_equipment()
    add_fashion()

    for type_id, group in sorted(bonus_groups.items(), reverse=True):
        for tier in range(10):
            if group * 10 + tier in bonuses:
                bonuses[group * 10 + tier]["type_id"] = type_id  # the group's first type stays
    return {
        "propItem": table([items[id] for id in sorted(items)], lambda row: row["id"] // 10000),
        "propItemPlus": table([bonuses[id] for id in sorted(bonuses)]),
        "ItemPlus": table([{"id": id, "group": group} for id, group in sorted(bonus_groups.items())]),
    }


def main():
    for name, text in make_tables().items():
        path = os.path.join(DATA, name + ".json")
        if "--check" not in sys.argv:
            with open(path, "w", encoding="utf-8") as file:
                file.write(text)
        elif open(path, encoding="utf-8").read() != text:
            sys.exit(f"res/data/{name}.json is not what its sources give: run tools/data/items.py")


if __name__ == "__main__":
    main()
