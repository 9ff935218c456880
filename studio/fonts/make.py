"""Makes the typefaces for letters that the game's own two lack.

    python3 studio/fonts/make.py SOURCES

TitleEast and TextEast lend Lilita One and Fredoka their missing accents, and Cyrillic letters that look as if they belonged to
them. ChineseSimplified and ChineseTraditional are Noto Sans CJK Bold with round corners, cut down to the letters in common use
and those in content/texts. The lines of M PLUS Rounded become as low as theirs. SOURCES is a folder with rubik-cyrillic-900-normal.woff2 and nunito-cyrillic-800-normal.woff2 (npm
@fontsource/rubik and @fontsource/nunito) and NotoSansCJK-Bold.ttc (Debian fonts-noto-cjk). Needs fontTools and brotli.
"""
import json, math, pathlib, sys

from fontTools.fontBuilder import FontBuilder
from fontTools.misc.bezierTools import splitCubicAtT
from fontTools.pens.cu2quPen import Cu2QuPen
from fontTools.pens.recordingPen import DecomposingRecordingPen
from fontTools.pens.reverseContourPen import ReverseContourPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen
from fontTools.ttLib import TTFont

CONTENT = pathlib.Path(__file__).parents[2] / "content"
FONTS = CONTENT / "fonts"


def save(name, height, letters, drawn, copyright):
    """letters: code -> glyph name; drawn: glyph name -> (glyph, width)."""
    drawn = {".notdef": (TTGlyphPen(None).glyph(), 500), **drawn}
    builder = FontBuilder(1000, isTTF=True)
    builder.setupGlyphOrder(list(drawn))
    builder.setupCharacterMap(letters)
    builder.setupGlyf({glyph: shape for glyph, (shape, _) in drawn.items()})
    sides = builder.font["glyf"]
    builder.setupHorizontalMetrics({glyph: (round(width), getattr(sides[glyph], "xMin", 0)) for glyph, (_, width) in drawn.items()})
    builder.setupHorizontalHeader(ascent=height[0], descent=height[1])
    builder.setupNameTable({"familyName": f"Bobble {name}", "styleName": "Regular", "copyright": copyright, "licenseDescription": "SIL Open Font License 1.1"})
    builder.setupPost(keepGlyphNames=False)
    builder.updateHead(created=0, modified=0)       # the same letters make the same file
    builder.font.recalcTimestamp = False
    builder.save(FONTS / f"{name}.ttf")
    print(f"{name}: {len(letters)} letters, {(FONTS / f'{name}.ttf').stat().st_size // 1024} KB")


# ---- Accents and Cyrillic -------------------------------------------------------------------------------------------------------

def loop(pen, start, *bends):
    """A closed line of curves, each with the point that draws it and its end; the solid lies on its left."""
    pen = ReverseContourPen(pen)
    pen.moveTo(start)
    for control, end in bends:
        pen.qCurveTo(control, end)
    pen.closePath()


def bowl(pen, x, y, wide, high, thick):
    """A breve: the lower half of a ring with round ends."""
    r, inner = thick / 2, wide - thick
    loop(pen, (x - wide, y),
         ((x - wide, y - high), (x, y - high)), ((x + wide, y - high), (x + wide, y)),
         ((x + wide, y + r), (x + wide - r, y + r)), ((x + inner, y + r), (x + inner, y)),
         ((x + inner, y - high + thick), (x, y - high + thick)), ((x - inner, y - high + thick), (x - inner, y)),
         ((x - inner, y + r), (x - wide + r, y + r)), ((x - wide, y + r), (x - wide, y)))


def dot(pen, x, y, r):
    loop(pen, (x, y + r), ((x - r, y + r), (x - r, y)), ((x - r, y - r), (x, y - r)), ((x + r, y - r), (x + r, y)), ((x + r, y + r), (x, y + r)))


def tail(pen, x, s):
    """An ogonek: it leaves the foot of the letter and turns right."""
    loop(pen, (x - 0.25 * s, 0.25 * s),
         ((x - 0.95 * s, -0.45 * s), (x - 0.95 * s, -1.05 * s)), ((x - 0.95 * s, -1.85 * s), (x - 0.1 * s, -1.85 * s)),
         ((x + 0.4 * s, -1.85 * s), (x + 0.65 * s, -1.65 * s)), ((x + 0.85 * s, -1.4 * s), (x + 0.6 * s, -1.12 * s)),
         ((x + 0.4 * s, -1.22 * s), (x + 0.2 * s, -1.22 * s)), ((x - 0.1 * s, -1.22 * s), (x - 0.1 * s, -0.9 * s)),
         ((x - 0.1 * s, -0.4 * s), (x + 0.55 * s, 0.25 * s)), ((x + 0.1 * s, 0.35 * s), (x - 0.25 * s, 0.25 * s)))


def east(name, face, cyrillic, narrower, stroke, copyright):
    font, other = TTFont(FONTS / face), TTFont(cyrillic)
    names, shapes = font.getBestCmap(), font.getGlyphSet()
    letters, drawn = {}, {}

    def box(letter):
        return font["glyf"][names[ord(letter)]]

    def compose(letter, base, add):
        pen = TTGlyphPen(None)
        shape = DecomposingRecordingPen(shapes)
        shapes[names[ord(base)]].draw(shape)
        shape.replay(pen)
        add(pen, box("i" if base == "ı" else base), (box(base).xMin + box(base).xMax) / 2)
        letters[ord(letter)] = glyph = f"u{ord(letter):04X}"
        drawn[glyph] = (pen.glyph(), shapes[names[ord(base)]].width)

    def acute(pen, base, middle):
        mark = box("´")
        top = box("é").yMax if base.yMax < box("E").yMax - 20 else box("É").yMax
        shape = DecomposingRecordingPen(shapes)
        shapes[names[ord("´")]].draw(shape)
        shape.replay(TransformPen(pen, (1, 0, 0, 1, middle - (mark.xMin + mark.xMax) / 2 + stroke * 0.2, top - mark.yMax)))

    def cedilla(pen, base, middle):
        mark = box("¸")
        shape = DecomposingRecordingPen(shapes)
        shapes[names[ord("¸")]].draw(shape)
        shape.replay(TransformPen(pen, (1, 0, 0, 1, middle - (mark.xMin + mark.xMax) / 2, min(0, stroke * 0.15 - mark.yMax) if mark.yMax > stroke * 0.3 else 0)))

    for letter, base in zip("ćńśźĆŃŚŹ", "cnszCNSZ"):
        compose(letter, base, acute)
    for letter, base in zip("şŞ", "sS"):
        compose(letter, base, cedilla)
    for letter, base in zip("żŻİ", "zZI"):
        compose(letter, base, lambda pen, base, middle: dot(pen, middle, base.yMax + stroke * 0.95, stroke * 0.56))
    for letter, base in zip("ğĞ", "gG"):
        compose(letter, base, lambda pen, base, middle: bowl(pen, middle, base.yMax + stroke * 1.3, stroke * 1.3, stroke, stroke * 0.72))
    for letter, base in zip("ąęĄĘ", "aeAE"):
        compose(letter, base, lambda pen, base, middle: tail(pen, base.xMax - stroke * (0.75 if base.yMax < box("E").yMax - 20 else 0.9), stroke * 0.78))

    cyrillics = other.getGlyphSet()
    scale = 1000 / other["head"].unitsPerEm
    high = box("H").yMax / (other["OS/2"].sCapHeight * scale)
    for code, glyph in other.getBestCmap().items():
        if not 0x400 <= code < 0x460:
            continue
        pen = TTGlyphPen(None)
        shape = DecomposingRecordingPen(cyrillics)
        cyrillics[glyph].draw(shape)
        shape.replay(TransformPen(pen, (scale * high * narrower, 0, 0, scale * high, 0, 0)))
        letters[code] = f"u{code:04X}"
        drawn[letters[code]] = (pen.glyph(), cyrillics[glyph].width * scale * high * narrower)
    save(name, (font["hhea"].ascent, font["hhea"].descent), letters, drawn, copyright)


# ---- Chinese --------------------------------------------------------------------------------------------------------------------

LINE = 950, -190        # lines no higher than those of the game's own typefaces, so that letters of a size look as large
ROUNDING = 48           # half a stroke: its end becomes a half circle


class RoundingPen:
    """Draws outlines on, with every outer corner cut off by a curve. What is solid lies on the left of the way."""

    def __init__(self, out):
        self.out, self.parts, self.at = out, [], None

    def moveTo(self, point):
        self.parts, self.start, self.at = [], point, point

    def lineTo(self, point):
        if point != self.at:
            self.parts.append((self.at, point))
        self.at = point

    def curveTo(self, *points):
        self.parts.append((self.at, *points))
        self.at = points[-1]

    def closePath(self):
        self.lineTo(self.start)
        parts, corners = self.parts, []
        for before, after in zip(parts, parts[1:] + parts[:1]):
            come, go = direction(before[-2] if before[-2] != before[-1] else before[0], before[-1]), direction(after[0], after[1] if after[1] != after[0] else after[-1])
            turn = math.atan2(come[0] * go[1] - come[1] * go[0], come[0] * go[0] + come[1] * go[1])
            corners.append(min(ROUNDING, length(before) * 0.49, length(after) * 0.49) if turn > 0.6 else 0)
        trimmed = [trim(part, corners[i - 1], corners[i]) for i, part in enumerate(parts)]
        self.out.moveTo(trimmed[0][0])
        for i, part in enumerate(trimmed):
            if len(part) == 2:
                self.out.lineTo(part[1])
            else:
                self.out.curveTo(*part[1:])
            if corners[i]:
                self.out.qCurveTo(parts[i][-1], trimmed[(i + 1) % len(parts)][0])
        self.out.closePath()

    def endPath(self):
        pass


def direction(a, b):
    return b[0] - a[0], b[1] - a[1]


def length(part):
    return math.dist(part[0], part[-1])


def trim(part, start, end):
    whole = length(part)
    if len(part) == 2:
        (x, y), (dx, dy) = part[0], direction(*part)
        return tuple((x + dx * share, y + dy * share) for share in (start / whole, 1 - end / whole)) if whole else part
    if start:
        part = splitCubicAtT(*part, start / whole)[1]
    return splitCubicAtT(*part, 1 - end / length(part))[0] if end else part


def chinese(name, source, number, codec, rows, language):
    font = TTFont(source, fontNumber=number)
    wanted = set(" 　、。〈〉《》「」『』【】〔〕・！（），：；？～“”‘’…—·％＋－／０１２３４５６７８９")
    for high, lows in rows:
        for low in lows:
            try:
                wanted.add(bytes([high, low]).decode(codec))
            except UnicodeDecodeError:
                pass
    file = CONTENT / "texts" / f"{language}.json"
    if file.exists():
        wanted.update(letter for text in json.loads(file.read_text())["Game"].values() for letter in text if ord(letter) > 0x2e80)
    names, shapes = font.getBestCmap(), font.getGlyphSet()
    letters, drawn = {}, {}
    for letter in sorted(wanted):
        glyph = names.get(ord(letter))
        if glyph is None:
            continue
        letters[ord(letter)] = glyph
        if glyph not in drawn:
            pen = TTGlyphPen(None)
            shapes[glyph].draw(RoundingPen(Cu2QuPen(pen, max_err=2.5, reverse_direction=True)))
            drawn[glyph] = (pen.glyph(), shapes[glyph].width)
    save(name, LINE, letters, drawn, "Copyright 2014-2021 Adobe (http://www.adobe.com/), corners rounded for this game")


def lower_lines(name):
    font = TTFont(FONTS / name, recalcTimestamp=False)
    if (font["hhea"].ascent, font["hhea"].descent) != LINE:
        font["hhea"].ascent, font["hhea"].descent = LINE
        font.save(FONTS / name)


def main(sources):
    east("TitleEast", "LilitaOne.ttf", sources / "rubik-cyrillic-900-normal.woff2", 0.86, 120,
         "Copyright 2011 Juan Montoreano; Copyright 2015 The Rubik Project Authors")
    east("TextEast", "Fredoka.ttf", sources / "nunito-cyrillic-800-normal.woff2", 0.97, 92,
         "Copyright 2016 The Fredoka Project Authors; Copyright 2014 The Nunito Project Authors")
    lower_lines("MPlusRounded.ttf")
    noto = sources / "NotoSansCJK-Bold.ttc"
    # The first level of either standard: what is in everybody's use.
    chinese("ChineseSimplified", noto, 2, "gb2312", [(high, range(0xa1, 0xff)) for high in range(0xb0, 0xd8)], "zh-cn")
    chinese("ChineseTraditional", noto, 3, "big5", [(high, [*range(0x40, 0x7f), *range(0xa1, 0xff)]) for high in range(0xa4, 0xc7)], "zh-tw")


main(pathlib.Path(sys.argv[1]))
