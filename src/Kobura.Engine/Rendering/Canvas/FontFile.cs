using System.Buffers.Binary;

namespace Kobura.Engine;

/// <summary>Reads glyphs from a TrueType file in memory. Lengths are parts of the font size.</summary>
public sealed unsafe partial class FontFile
{
    private readonly byte* _address;
    private readonly int _length;
    private readonly Dictionary<string, int> _tables = [];
    private readonly Dictionary<int, int> _glyphs = [];
    private readonly Dictionary<int, float> _kerning = [];
    private readonly float _unit;
    private readonly int _advanceCount;
    private readonly bool _longOffsets;

    /// <param name="first">Address of the file, which must stay in memory.</param>
    public FontFile(byte* first, int length)
    {
        _address = first;
        _length = length;
        int count = U16(4);
        for (int i = 0; i < count; i++)
        {
            int at = 12 + (i * 16);
            _tables[System.Text.Encoding.ASCII.GetString(Data.Slice(at, 4))] = (int)U32(at + 8);
        }

        int head = _tables["head"];
        _unit = 1f / U16(head + 18);
        _longOffsets = U16(head + 50) != 0;
        int hhea = _tables["hhea"];
        Ascent = S16(hhea + 4) * _unit;
        Descent = -S16(hhea + 6) * _unit;
        _advanceCount = U16(hhea + 34);
        ReadCharacters(_tables["cmap"]);
        if (_tables.TryGetValue("kern", out int kern))
        {
            ReadKerning(kern);
        }
    }

    public float Ascent { get; }

    /// <summary>Depth below the base line, positive.</summary>
    public float Descent { get; }

    private ReadOnlySpan<byte> Data => new(_address, _length);

    /// <summary>0 if the font lacks the character.</summary>
    public int Glyph(int character) => _glyphs.GetValueOrDefault(character);

    public float Advance(int glyph) => U16(_tables["hmtx"] + (4 * Math.Min(glyph, _advanceCount - 1))) * _unit;

    public float Kerning(int left, int right) => _kerning.GetValueOrDefault((left << 16) | right);

    private void ReadCharacters(int cmap)
    {
        int tables = U16(cmap + 2);
        for (int i = 0; i < tables; i++)
        {
            int table = cmap + (int)U32(cmap + 8 + (i * 8));
            if (U16(table) == 4)
            {
                ReadSegments(table);
            }
            else if (U16(table) == 12)
            {
                ReadGroups(table);
            }
        }
    }

    private void ReadSegments(int table)
    {
        int bytes = U16(table + 6);
        for (int i = 0; i < bytes; i += 2)
        {
            int end = U16(table + 14 + i);
            int start = U16(table + 16 + bytes + i);
            int delta = U16(table + 16 + (2 * bytes) + i);
            int offsetAt = table + 16 + (3 * bytes) + i;
            int offset = U16(offsetAt);
            for (int c = start; c <= end && c < 0xFFFF; c++)
            {
                int glyph = offset == 0 ? c + delta : U16(offsetAt + offset + (2 * (c - start)));
                _glyphs[c] = (glyph + (offset != 0 && glyph != 0 ? delta : 0)) & 0xFFFF;
            }
        }
    }

    private void ReadGroups(int table)
    {
        int groups = (int)U32(table + 12);
        for (int i = 0; i < groups; i++)
        {
            int at = table + 16 + (i * 12);
            int start = (int)U32(at);
            for (int c = start; c <= (int)U32(at + 4); c++)
            {
                _glyphs[c] = (int)U32(at + 8) + c - start;
            }
        }
    }

    private void ReadKerning(int table)
    {
        int pairs = U16(table + 10);
        for (int i = 0; i < pairs; i++)
        {
            int at = table + 18 + (i * 6);
            _kerning[(U16(at) << 16) | U16(at + 2)] = S16(at + 4) * _unit;
        }
    }

    private int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(Data[at..]);

    private int S16(int at) => BinaryPrimitives.ReadInt16BigEndian(Data[at..]);

    private uint U32(int at) => BinaryPrimitives.ReadUInt32BigEndian(Data[at..]);
}
