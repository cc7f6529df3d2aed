#!/usr/bin/env python3
"""Cuts the game's fonts from Debian's packages fonts-averia-serif-gwf and fonts-noto-cjk, with fonttools.

Every file comes out in the one plain form that the text engine reads: cubic outlines without hints or subroutines,
1000 units to the em, one character map of format 12, kerning of format 0.
"""
import os

from fontTools import subset
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.t2CharStringPen import T2CharStringPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont, newTable
from fontTools.ttLib.tables._c_m_a_p import CmapSubtable
from fontTools.ttLib.tables._k_e_r_n import KernTable_format_0

HERE = os.path.dirname(os.path.abspath(__file__))
FONTS = '/usr/share/fonts'
SERIF = {'serif': 'Regular', 'serif-bold': 'Bold', 'serif-italic': 'Italic', 'serif-bold-italic': 'BoldItalic'}
SANS = {'': 'Medium', '-bold': 'Bold'}
LANGUAGES = {'ja': 0, 'ko': 1, 'zh': 2}  # number of the language's forms in the collection

# Spaces of a fixed width, in thousandths of an em; the hyphen that doesn't break looks like the other.
SPACES = {0x2002: 500, 0x2003: 1000, 0x2009: 200, 0x202F: 200}
SAME = {0x00A0: ' ', 0x2011: '-'}
WIDE_MARKS = set(map(ord, '…—“”‘’·'))  # as wide as a character in Japanese or Chinese
SMALLEST_KERN = 10
DIGIT_HEIGHT = 660
FLAT_DIGITS = 1, 2, 4, 7


def two_byte(codec, rows):
    text = set()
    for row in rows:
        for cell in range(0x40, 0xFF):
            try:
                text.update(bytes([row, cell]).decode(codec))
            except UnicodeDecodeError:
                pass
    return {ord(c) for c in text}


def characters(language):
    if language == 'ja':
        more = set(range(0xFF61, 0xFFA0)) | set(map(ord, '♡♥♠♣♦✓✕✦❖'))
        return two_byte('cp932', range(0x81, 0xFD)) | WIDE_MARKS | more
    if language == 'zh':
        traditional = two_byte('big5', range(0xA4, 0xC7))
        return two_byte('gb2312', range(0xA1, 0xF8)) | WIDE_MARKS | traditional
    return set(range(0xAC00, 0xD7A4)) | set(range(0x3131, 0x318F))


def save(font, name, family, notice):
    table = newTable('name')
    table.names = []
    style = name.partition('-')[2].replace('-', ' ').title() or 'Regular'
    for key, text in ((0, notice), (1, family), (2, style), (4, f'{family} {style}'),
                      (13, 'SIL Open Font License, Version 1.1'), (14, 'https://scripts.sil.org/OFL')):
        table.setName(text, key, 3, 1, 0x409)
    font['name'] = table

    best = font.getBestCmap()
    cmap = newTable('cmap')
    cmap.tableVersion = 0
    sub = CmapSubtable.newSubtable(12)
    sub.platformID, sub.platEncID, sub.language, sub.cmap = 3, 10, 0, best
    sub.format, sub.reserved, sub.length, sub.nGroups = 12, 0, 0, 0
    cmap.tables = [sub]
    font['cmap'] = cmap
    # No dates: the same script makes the same files.
    font.recalcTimestamp = False
    font['head'].created = font['head'].modified = 0
    path = os.path.join(HERE, name + '.otf')
    font.save(path)
    print(name, len(best), 'characters,', os.path.getsize(path), 'bytes')


def cut_sans(language, weight):
    options = subset.Options(layout_features=[], hinting=False, desubroutinize=True, font_number=LANGUAGES[language])
    options.drop_tables += ['GPOS', 'GSUB', 'GDEF', 'BASE', 'VORG', 'vhea', 'vmtx']
    font = subset.load_font(f'{FONTS}/opentype/noto/NotoSansCJK-{SANS[weight]}.ttc', options)
    notice = font['name'].getDebugName(0)
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=characters(language))
    cutter.subset(font)
    save(font, language + weight, f'Tarnel Sans {language.upper()}', notice)


def cut_serif(name):
    source = TTFont(f'{FONTS}/truetype/averia-gwf/AveriaSerifGWF-{SERIF[name]}.ttf')
    glyphs, scale = source.getGlyphSet(), 1000 / source['head'].unitsPerEm
    cmap = {c: g for c, g in source.getBestCmap().items() if c >= 0x20}
    cmap.update({c: cmap[ord(like)] for c, like in SAME.items()})
    cmap.update({c: f'space{width}' for c, width in SPACES.items()})

    # Digits of one width keep counters from trembling; of one height, they stand in line with capitals.
    digits = [cmap[ord(d)] for d in '0123456789']
    digit_width = round(sum(glyphs[g].width for g in digits if g != 'one') / 9 * scale)

    names = ['.notdef'] + sorted(set(cmap.values()) - {'.notdef'})
    outlines, metrics = {}, {}
    for glyph in names:
        width = int(glyph[5:]) if glyph not in glyphs else round(glyphs[glyph].width * scale)
        shift, lift, stretch = 0, 0, scale
        if glyph in digits:
            shift, width = (digit_width - width) / 2, digit_width
            box = BoundsPen(glyphs)
            glyphs[glyph].draw(box)
            foot = 0 if digits.index(glyph) in FLAT_DIGITS else -11
            stretch = (DIGIT_HEIGHT - foot) / (box.bounds[3] - box.bounds[1])
            lift = foot - box.bounds[1] * stretch
        pen, bounds = T2CharStringPen(width, glyphs), BoundsPen(glyphs)
        if glyph in glyphs:
            for to in pen, bounds:
                glyphs[glyph].draw(TransformPen(to, (scale, 0, 0, stretch, shift, lift)))
        outlines[glyph] = pen.getCharString()
        metrics[glyph] = (width, round(bounds.bounds[0]) if bounds.bounds else 0)

    builder = FontBuilder(1000, isTTF=False)
    builder.setupGlyphOrder(names)
    builder.setupCharacterMap(cmap)
    family = 'Tarnel Serif'
    builder.setupCFF(family.replace(' ', ''), {}, outlines, {})
    builder.setupHorizontalMetrics(metrics)
    builder.setupHorizontalHeader(ascent=round(source['hhea'].ascent * scale),
                                  descent=round(source['hhea'].descent * scale))
    builder.setupOS2()
    builder.setupPost()

    pairs = {}
    for table in source['kern'].kernTables:
        for (a, b), value in table.kernTable.items():
            value = round(value * scale)
            if a in metrics and b in metrics and a not in digits and b not in digits and abs(value) >= SMALLEST_KERN:
                pairs[a, b] = value
    kern = newTable('kern')
    kern.version = 0
    sub = KernTable_format_0(False)
    sub.version, sub.coverage, sub.kernTable, sub.tupleIndex = 0, 1, pairs, None
    kern.kernTables = [sub]
    builder.font['kern'] = kern
    save(builder.font, name, family, 'Copyright (c) 2011, Dan Sayers (i@iotic.com)')


for face in SERIF:
    cut_serif(face)
for sans in LANGUAGES:
    for heavy in SANS:
        cut_sans(sans, heavy)
