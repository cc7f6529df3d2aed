/*
 * Finds the glyph programs in a CFF font and turns them into path commands. The constructor steps
 * over the name index to the first top dictionary and looks up where the index of programs lies.
 * Draw then picks one program by glyph number and lets a CharString run it. That keeps a current
 * point, since all coordinates are relative to the one before, and reports moves, lines and curves
 * to the GlyphPath. Unknown drawing operators, missing glyphs and a font without outlines end in
 * an InvalidDataException.
 */
namespace Tarnel.Engine.Text;

/// <summary>
/// The outlines of a font in compact form, one small program a glyph. Hints and subroutines were cut out.
/// </summary>
internal sealed class CffOutlines
{
    private const int CharStringsKey = 17;

    private readonly FontReader _data;
    private readonly int _charStrings;

    public CffOutlines(FontReader data)
    {
        _data = data;
        // The third byte of the header is the header's own length, and the name index begins right
        // after it.
        var names = data.Byte(2);
        var topDicts = IndexEnd(names);
        var (start, end) = Entry(topDicts, 0);
        _charStrings = FindOffset(start, end, CharStringsKey);
    }

    /// <summary>Adds a glyph's outline to a path, in em with the baseline at 0.</summary>
    public void Draw(ushort glyph, GlyphPath path)
    {
        var (start, end) = Entry(_charStrings, glyph);
        new CharString(path).Run(_data.Span[start..end]);
    }

    // An index: count, width of the offsets, count + 1 offsets that start at 1, the data.
    private (int Start, int End) Entry(int index, int i)
    {
        int count = _data.UShort(index), width = _data.Byte(index + 2);
        if (i >= count) throw new InvalidDataException($"there is no glyph {i}");
        // One byte before the data, because offsets count from 1. With 2 entries of width 1 at
        // 100, the offsets fill 103 to 105, the data begins at 106 and this is 105.
        var data = index + 2 + (count + 1) * width;
        return (data + Offset(index + 3 + i * width, width), data + Offset(index + 3 + (i + 1) * width, width));
    }

    private int IndexEnd(int index)
    {
        // An empty index is nothing but its two-byte count, with no offsets to read.
        var count = _data.UShort(index);
        return count == 0 ? index + 2 : Entry(index, count - 1).End;
    }

    private int Offset(int at, int width)
    {
        // The highest byte comes first: 1 and 44 in a width of 2 give 300.
        var value = 0;
        for (var i = 0; i < width; i++) value = value << 8 | _data.Byte(at + i);
        return value;
    }

    /// <summary>
    /// Operands stand before their operator in a dictionary. Only the latest is remembered, which
    /// is enough for a key that takes a single offset.
    /// </summary>
    private int FindOffset(int at, int end, int key)
    {
        var operand = 0;
        while (at < end)
        {
            int b = _data.Byte(at);
            switch (b)
            {
                case 12:
                    // An operator of two bytes is skipped whole, or its second byte could be taken
                    // for the key.
                    at += 2;
                    break;
                case <= 21:
                    if (b == key) return operand;
                    at++;
                    break;
                case 28:
                    operand = _data.Short(at + 1);
                    at += 3;
                    break;
                case 29:
                    operand = _data.Int(at + 1);
                    at += 5;
                    break;
                case 30:
                    // A decimal number is packed in half bytes and ends with a 15. It is only
                    // stepped over, and the operand keeps its old value.
                    do at++; while ((_data.Byte(at) & 15) != 15);
                    at++;
                    break;
                case <= 246:
                    operand = b - 139;
                    at++;
                    break;
                default:
                    // Two bytes reach from 108 to 1131 and, mirrored, from -108 to -1131: 248 and
                    // 10 give 374, 251 and 5 give -113.
                    operand = b <= 250 ? (b - 247) * 256 + _data.Byte(at + 1) + 108
                        : -(b - 251) * 256 - _data.Byte(at + 1) - 108;
                    at += 2;
                    break;
            }
        }
        throw new InvalidDataException("it has no outlines");
    }

    /// <summary>Runs one glyph's program: numbers gather on a stack, an operator draws with them.</summary>
    private ref struct CharString(GlyphPath path)
    {
        /// <summary>
        /// Applied to every number as it is pushed, so the drawing methods work in em throughout,
        /// at 1000 units to the em.
        /// </summary>
        private const float Unit = 1 / 1000f;

        /// <summary>
        /// The array belongs to the path and is written over by each glyph, so one path can serve
        /// only one program at a time.
        /// </summary>
        private readonly float[] _stack = path.Stack;
        private int _count;
        /// <summary>
        /// Operators read their numbers in the order they were pushed, from the bottom up, and this
        /// is the next one to read.
        /// </summary>
        private int _next;
        private Vector2 _at;

        public void Run(ReadOnlySpan<byte> program)
        {
            for (var i = 0; i < program.Length;)
            {
                int b = program[i++];
                if (b == 28)
                {
                    // The cast brings back the sign: 0xFF and 0x38 give -200.
                    Push((short)(program[i] << 8 | program[i + 1]));
                    i += 2;
                }
                else if (b == 255)
                {
                    // A fixed-point number with 16 bits after the point: the bytes 0, 1, 128, 0
                    // give 1.5.
                    Push((program[i] << 24 | program[i + 1] << 16 | program[i + 2] << 8 | program[i + 3]) / 65536f);
                    i += 4;
                }
                else if (b >= 32)
                {
                    Push(b <= 246 ? b - 139
                        : b <= 250 ? (b - 247) * 256 + program[i++] + 108
                        : -(b - 251) * 256 - program[i++] - 108);
                }
                else
                {
                    _next = 0;
                    // The end operator draws nothing. It leaves the loop, so the last contour is
                    // closed just as when the program simply runs out.
                    if (b == 14) break;
                    Draw(b);
                    // What the operator left unread goes too, so no number reaches the next one.
                    _count = 0;
                }
            }
            path.Close();
        }

        private int Left => _count - _next;

        private void Push(float value) => _stack[_count++] = value * Unit;

        private float Next() => _stack[_next++];

        private void Draw(int op)
        {
            switch (op)
            {
                case 21: Move(2, true, true); break;
                case 22: Move(1, true, false); break;
                case 4: Move(1, false, true); break;
                case 5: Lines(0); break;
                case 6: AlternatingLines(true); break;
                case 7: AlternatingLines(false); break;
                case 8: Curves(0); break;
                // With 14 numbers, two curves take 12 and the last 2 make a line.
                case 24: Curves(2); Lines(0); break;
                // The reverse: of 10 numbers, two lines take 4 and the 6 kept back make a curve.
                case 25: Lines(6); Curves(0); break;
                case 26: FlatCurves(false); break;
                case 27: FlatCurves(true); break;
                case 30: AlternatingCurves(false); break;
                case 31: AlternatingCurves(true); break;
                default: throw new InvalidDataException($"its outlines use the operator {op}");
            }
        }

        private void Move(int operands, bool x, bool y)
        {
            // The first operator of a glyph may have the glyph's width before its own numbers.
            _next = _count - operands;
            _at += new Vector2(x ? Next() : 0, y ? Next() : 0);
            path.MoveTo(_at);
        }

        /// <summary>
        /// Stops when that many numbers are left for the caller's next step. Arguments are
        /// evaluated from left to right, so x is read before y.
        /// </summary>
        private void Lines(int keep)
        {
            while (Left > keep) Line(Next(), Next());
        }

        /// <summary>
        /// The numbers 10, 20, 30, begun horizontally, draw the steps (10, 0), (0, 20) and (30, 0).
        /// </summary>
        private void AlternatingLines(bool horizontal)
        {
            for (; Left > 0; horizontal = !horizontal)
            {
                if (horizontal) Line(Next(), 0);
                else Line(0, Next());
            }
        }

        private void Curves(int keep)
        {
            while (Left > keep) Curve(Next(), Next(), Next(), Next(), Next(), Next());
        }

        /// <summary>Curves that begin and end along the same axis.</summary>
        private void FlatCurves(bool horizontal)
        {
            // Each curve takes four numbers, and one extra at the front shifts the start of the
            // first curve sideways. Nine numbers are thus 1 + 4 + 4, and the loop sets the shift
            // to 0 after the first curve.
            var across = Left % 4 == 1 ? Next() : 0;
            for (; Left > 0; across = 0)
            {
                if (horizontal) Curve(Next(), across, Next(), Next(), Next(), 0);
                else Curve(across, Next(), Next(), Next(), 0, Next());
            }
        }

        /// <summary>Curves that begin along one axis and end along the other; the last may end aslant.</summary>
        private void AlternatingCurves(bool horizontal)
        {
            for (; Left > 0; horizontal = !horizontal)
            {
                float first = Next(), x = Next(), y = Next(), last = Next();
                // A single number left over can only follow the last curve: nine make two curves,
                // the second with a slanted end.
                var aslant = Left == 1 ? Next() : 0;
                // A curve that begins horizontally ends vertically, so its last number is a y and
                // the slant an x; the other way round they trade places.
                if (horizontal) Curve(first, 0, x, y, aslant, last);
                else Curve(0, first, x, y, last, aslant);
            }
        }

        private void Line(float x, float y) => path.LineTo(_at += new Vector2(x, y));

        /// <summary>
        /// Each point is relative to the one before. From (0, 0), the pairs (10, 0), (5, 5), (0,
        /// 10) give (10, 0), (15, 5) and the end (15, 15).
        /// </summary>
        private void Curve(float x1, float y1, float x2, float y2, float x3, float y3)
        {
            var first = _at + new Vector2(x1, y1);
            var second = first + new Vector2(x2, y2);
            _at = second + new Vector2(x3, y3);
            path.CurveTo(first, second, _at);
        }
    }
}
