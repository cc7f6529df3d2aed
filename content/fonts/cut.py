#!/usr/bin/env python3
"""Cuts the game's fonts from Debian's packages fonts-averia-serif-gwf, fonts-vollkorn, fonts-sil-gentiumplus,
fonts-noto-cjk-extra and fonts-noto-core, with fonttools and unicode-data.

Every file comes out in the one plain form that the text engine reads: cubic outlines without hints or subroutines,
1000 units to the em, one character map of format 12, kerning of format 0. A table of our own, "join", has the glyphs of
letters with a mark that is a character by itself: letter, mark, both.
"""
import bz2
import os
import struct
import unicodedata

from fontTools import subset
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.t2CharStringPen import T2CharStringPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont, newTable
from fontTools.ttLib.tables.DefaultTable import DefaultTable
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

# Latin, Greek and Cyrillic, with what stands above and below their letters.
ALPHABETS = [chr(c) for first, last in ((0x41, 0x5A), (0x61, 0x7A), (0xC0, 0x52F), (0x1E00, 0x1FFF))
             for c in range(first, last + 1)]
# Each letter comes from the first font that has it, in the weight and height that look like the serif's own.
ALPHABET_FONTS = {'alphabets': ('vollkorn/Vollkorn-Medium', 'gentiumplus/GentiumBookPlus-Regular'),
                  'alphabets-bold': ('vollkorn/Vollkorn-SemiBold', 'gentiumplus/GentiumBookPlus-Bold')}
HEIGHTS = {'x': 467, 'H': 678}
# What is written with a mark and is no character of its own: in West Africa, in Paraguay, and for a Russian stress.
MARKED = {'ẹọịụẸỌỊỤ': '\u0300\u0301\u0304', 'ɛɔƐƆ': '\u0300\u0301\u0302\u0303\u030C', 'mMgG': '\u0300\u0303',
          'аеиоуыэюяіїєАЕИОУЫЭЮЯІЇЄ': '\u0301'}
ABOVE, BELOW = 230, 220
SMALLEST_LETTER_KERN = 50

# Signs that stand by themselves: where no face of a language has them, from the first of these fonts that does.
SIGNS = {c for c in range(0x2000, 0x2C00) if unicodedata.category(chr(c))[0] != 'M'}
SIGN_FONTS = 'Symbols2', 'Symbols', 'Math', ''
IN_NAMES = '𠮷亗乁莀蒕'  # players have them, official lists don't


def two_byte(codec, rows):
    text = set()
    for row in rows:
        for cell in range(0x40, 0xFF):
            try:
                text.update(bytes([row, cell]).decode(codec))
            except UnicodeDecodeError:
                pass
    return {ord(c) for c in text}


def listed(*lists):
    """The characters that Unicode's tables count among those of an official list."""
    with bz2.open('/usr/share/unicode/Unihan_OtherMappings.txt.bz2', 'rt', encoding='utf-8') as file:
        fields = (line.split('\t') for line in file if line.startswith('U+'))
        return {int(character[2:], 16) for character, table, _ in fields if table in lists}


def rare():
    """What the three languages' own faces lack, and the part of it that only Japan's lists have."""
    chinese = listed('kTGH', 'kHKSCS') | two_byte('cp950', range(0xA1, 0xFA)) | two_byte('big5hkscs', range(0x87, 0xFF))
    korean = listed('kKoreanName') | two_byte('euc_kr', range(0xA1, 0xFF))
    japanese = two_byte('shift_jisx0213', range(0x81, 0xFD))
    more = SIGNS | set(range(0x3030, 0x3400)) | set(map(ord, '⸺⸻〚〛' + IN_NAMES))
    known = set(range(0x2000)).union(*map(characters, LANGUAGES))
    return (chinese | korean | japanese | more) - known, japanese - chinese - korean - known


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


def cut_sans(name, weight, language, text, japanese=()):
    options = subset.Options(layout_features=[], hinting=False, desubroutinize=True, font_number=LANGUAGES[language])
    options.drop_tables += ['GPOS', 'GSUB', 'GDEF', 'BASE', 'VORG', 'vhea', 'vmtx']
    font = subset.load_font(f'{FONTS}/opentype/noto/NotoSansCJK-{SANS[weight]}.ttc', options)
    notice = font['name'].getDebugName(0)
    if japanese:
        # All fonts of the collection share their glyphs, and differ in which they choose.
        forms = TTFont(font.reader.file.name, fontNumber=LANGUAGES['ja']).getBestCmap()
        font['cmap'].tables = [table for table in font['cmap'].tables if table.format == 12]
        font.getBestCmap().update({c: forms[c] for c in japanese if c in forms})
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=text)
    cutter.subset(font)
    save(font, name + weight, f'Tarnel Sans {name.upper()}', notice)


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

    pairs = {}
    for table in source['kern'].kernTables:
        for (a, b), value in table.kernTable.items():
            value = round(value * scale)
            if a in metrics and b in metrics and a not in digits and b not in digits and abs(value) >= SMALLEST_KERN:
                pairs[a, b] = value
    save(build('Tarnel Serif', source, cmap, outlines, metrics, pairs), name, 'Tarnel Serif',
         'Copyright (c) 2011, Dan Sayers (i@iotic.com)')


def build(family, source, cmap, outlines, metrics, pairs):
    scale = 1000 / source['head'].unitsPerEm
    builder = FontBuilder(1000, isTTF=False)
    builder.setupGlyphOrder(list(outlines))
    builder.setupCharacterMap(cmap)
    builder.setupCFF(family.replace(' ', ''), {}, outlines, {})
    builder.setupHorizontalMetrics(metrics)
    builder.setupHorizontalHeader(ascent=round(source['hhea'].ascent * scale),
                                  descent=round(source['hhea'].descent * scale))
    builder.setupOS2()
    builder.setupPost()
    kern = newTable('kern')
    kern.version = 0
    sub = KernTable_format_0(False)
    sub.version, sub.coverage, sub.kernTable, sub.tupleIndex = 0, 1, pairs, None
    kern.kernTables = [sub]
    builder.font['kern'] = kern
    return builder.font


class Letters:
    """The letters of a font, brought to the height of the serif's."""

    def __init__(self, file):
        self.font = TTFont(f'{FONTS}/truetype/{file}.ttf')
        self.glyphs, self.cmap = self.font.getGlyphSet(), self.font.getBestCmap()
        self.scales = {letter: height / self.box(letter)[3] for letter, height in HEIGHTS.items()}

    def box(self, letter):
        pen = BoundsPen(self.glyphs)
        self.glyphs[self.cmap[ord(letter)]].draw(pen)
        return pen.bounds

    def has(self, text):
        """Over and under the middle of a letter it can set a mark, unless a dot is in the way."""
        return all(ord(c) in self.cmap for c in text) and (
            len(text) == 1 or text[0] not in 'ijɨ' and unicodedata.combining(text[1]) in (ABOVE, BELOW))

    def draw(self, text):
        scale = self.scales['H' if text[0].isupper() else 'x']
        width = round(self.glyphs[self.cmap[ord(text[0])]].width * scale)
        pen, bounds = T2CharStringPen(width, self.glyphs), BoundsPen(self.glyphs)
        under = self.box(text[0])
        for part in text:
            x = y = 0
            if part != text[0]:
                over = self.box(part)
                x = (under[0] + under[2] - over[0] - over[2]) / 2
                y = under[3] - self.box('x')[3] if unicodedata.combining(part) == ABOVE else 0
            for to in pen, bounds:
                self.glyphs[self.cmap[ord(part)]].draw(TransformPen(to, (scale, 0, 0, scale, x * scale, y * scale)))
        return pen.getCharString(), (width, round(bounds.bounds[0]) if bounds.bounds else 0)

    def kerning(self):
        """Within a script, and not from a small letter to a capital: no word has that."""
        letters = {glyph: chr(c) for c, glyph in self.cmap.items() if chr(c) in ALPHABETS}
        table, pairs = self.font['GPOS'].table, {}
        lookups = {i for feature in table.FeatureList.FeatureRecord if feature.FeatureTag == 'kern'
                   for i in feature.Feature.LookupListIndex}
        for sub in (sub for i in sorted(lookups) for sub in table.LookupList.Lookup[i].SubTable):
            for number, left in enumerate(sub.Coverage.glyphs):
                if left not in letters:
                    continue
                if sub.Format == 1:
                    rights = {pair.SecondGlyph: pair for pair in sub.PairSet[number].PairValueRecord}
                else:
                    row = sub.Class1Record[sub.ClassDef1.classDefs.get(left, 0)].Class2Record
                    rights = {right: row[sub.ClassDef2.classDefs.get(right, 0)] for right in letters}
                for right in rights.keys() & letters.keys():
                    pairs.setdefault((letters[left], letters[right]), getattr(rights[right].Value1, 'XAdvance', 0))
        return {(a, b): value for (a, b), value in sorted(pairs.items())
                if abs(value) >= SMALLEST_LETTER_KERN and (a.isupper() or not b.isupper())
                and unicodedata.name(a).split()[0] == unicodedata.name(b).split()[0]}


def cut_alphabets(name):
    fonts = [Letters(file) for file in ALPHABET_FONTS[name]]
    marked = [compose(letter + mark) for letters, marks in MARKED.items() for letter in letters for mark in marks]
    outlines, metrics = {'.notdef': T2CharStringPen(0, None).getCharString()}, {'.notdef': (0, 0)}
    for text in ALPHABETS + marked:
        forms = text, compose(unicodedata.normalize('NFD', text)[:-1]) + unicodedata.normalize('NFD', text)[-1]
        for font, form in ((font, form) for font in fonts for form in forms):
            if len(form) < 3 and font.has(form):
                outlines[name_of(text)], metrics[name_of(text)] = font.draw(form)
                break
    cmap = {ord(c): name_of(c) for c in ALPHABETS if name_of(c) in outlines}
    pairs = {(name_of(a), name_of(b)): value for (a, b), value in fonts[0].kerning().items()}
    font = build('Tarnel Alphabets', fonts[0].font, cmap, outlines, metrics, pairs)

    numbers = {glyph: number for number, glyph in enumerate(outlines)}
    marks = [c for c in map(chr, cmap) if unicodedata.combining(c)]
    font['join'] = DefaultTable('join')
    font['join'].data = b''.join(
        struct.pack('>3H', *(numbers[name_of(part)] for part in (letter, mark, compose(letter + mark))))
        for letter in map(chr, cmap) for mark in marks if name_of(compose(letter + mark)) in outlines)
    save(font, name, 'Tarnel Alphabets', '; '.join(font.font['name'].getDebugName(0) for font in fonts))


def cut_signs():
    """Those that no other face has."""
    known = {c for name in ('serif', 'rare', *LANGUAGES) for c in TTFont(f'{HERE}/{name}.otf').getBestCmap()}
    fonts = [TTFont(f'{FONTS}/truetype/noto/NotoSans{name}-Regular.ttf') for name in SIGN_FONTS]
    outlines, metrics = {'.notdef': T2CharStringPen(0, None).getCharString()}, {'.notdef': (0, 0)}
    for font in fonts:
        glyphs, scale = font.getGlyphSet(), 1000 / font['head'].unitsPerEm
        for c, glyph in font.getBestCmap().items():
            if c not in SIGNS or c in known or name_of(chr(c)) in outlines:
                continue
            width = round(glyphs[glyph].width * scale)
            pen, bounds = T2CharStringPen(width, glyphs), BoundsPen(glyphs)
            for to in pen, bounds:
                glyphs[glyph].draw(TransformPen(to, (scale, 0, 0, scale, 0, 0)))
            outlines[name_of(chr(c))] = pen.getCharString()
            metrics[name_of(chr(c))] = (width, round(bounds.bounds[0]) if bounds.bounds else 0)
    cmap = {c: name_of(chr(c)) for c in sorted(SIGNS) if name_of(chr(c)) in outlines}
    save(build('Tarnel Signs', fonts[0], cmap, outlines, metrics, {}), 'signs', 'Tarnel Signs',
         '; '.join(font['name'].getDebugName(0) for font in fonts))


def name_of(text):
    return 'u' + '_'.join(f'{ord(c):04X}' for c in text)


def compose(text):
    return unicodedata.normalize('NFC', text)


for face in SERIF:
    cut_serif(face)
for face in ALPHABET_FONTS:
    cut_alphabets(face)
rest, only_japanese = rare()
for heavy in SANS:
    for sans in LANGUAGES:
        cut_sans(sans, heavy, sans, characters(sans))
    cut_sans('rare', heavy, 'zh', rest, only_japanese)
cut_signs()
