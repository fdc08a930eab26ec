/*
 * Packs a mesh sheet, unpacks it and compares the four arrays item by item, for an empty sheet and
 * for 300 corners with either texture coordinates or bones.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class PackedSheetTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(300, false)]
    [InlineData(300, true)]
    public void A_packed_sheet_comes_out_unchanged(int corners, bool bends)
    {
        // The values are chosen to strain the packing: i * 257 overflows a short from i = 128 on
        // and turns negative, and the colour byte starts again after 255. The array that isn't
        // given is null and must come back as null.
        var sheet = new MeshSheet(
            [.. Numbers(corners).Select(static i => new MeshCorner
            {
                Position = new Vector3(i * 0.37f, MathF.Sin(i), -i),
                NormalY = (short)(i * 257),
                Color = new Color((byte)i, 7, 200),
            })],
            bends ? null : [.. Numbers(corners).Select(static i => new Vector2(MathF.Cos(i), i))],
            bends ? [.. Numbers(corners * 8).Select(static i => (byte)(i * 31))] : null,
            [.. Numbers(corners).Select(static i => (ushort)(i * 211))]);

        var unpacked = new PackedSheet(sheet).Unpack();

        Assert.Equal(sheet.Corners, unpacked.Corners);
        Assert.Equal(sheet.TexCoords, unpacked.TexCoords);
        Assert.Equal(sheet.Bones, unpacked.Bones);
        Assert.Equal(sheet.Indices, unpacked.Indices);
    }

    private static IEnumerable<int> Numbers(int count) => Enumerable.Range(0, count);
}
