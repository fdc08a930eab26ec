/*
 * Checks letter by letter that the painted mesh covers the same area as the font's bold outline,
 * within 7 percent, so that a filled hole or a missing stroke shows up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Models;

public sealed class LetteringTests
{
    [Fact]
    public void Painted_letters_cover_as_much_as_their_outlines()
    {
        var fonts = new Fonts();
        foreach (char letter in "ABCDEFGHIJKLMNOPQRSTUVWXYZabegkswxyz0123456789&")
        {
            var model = new Model();
            // The font's outlines are for a size of 1 m, at which capitals are 0.7 m high.
            Lettering.Write(model, letter.ToString(), Vector3.Zero, 0.7f, Color.White);
            var glyph = fonts.Find(letter, bold: true);
            // Half the sum of the cross products is the area with a sign. Holes run the other way
            // round and are subtracted, and the sign of the whole is dropped below.
            float outline = glyph.Face.OutlineOf(glyph.Glyph).Pieces.Sum(static p => (p.From.X * p.To.Y) - (p.To.X * p.From.Y)) / 2f;
            Assert.InRange(Area(model.DraftOf(Finish.Airy)!.ToMesh()) / MathF.Abs(outline), 0.93f, 1.07f);
        }
    }

    /// <summary>
    /// Three indices make a triangle, whose area is half the length of the cross product of two
    /// sides.
    /// </summary>
    private static float Area(Mesh mesh) => mesh.Indices.Chunk(3).Select(t => t.Select(i => mesh.Positions[i]).ToArray())
        .Sum(static t => Vector3.Cross(t[1] - t[0], t[2] - t[0]).Length() / 2f);
}
