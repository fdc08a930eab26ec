/*
 * Paints trousers and socks by height and side of the leg. PaintLegs fills the leg canvas and the
 * trunk entirely, so socks meant to show, and any top, must come later in the outfit.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private void PaintLegs(Piece piece)
    {
        var color = piece.Color();
        _leg.Fill(color);
        _trunk.Fill(color);
        if (piece.Has("seams"))
        {
            var seam = Dyes.Seam(color);
            // The X term keeps the seam on the outer side of the leg.
            _leg.Fill(p => MathF.Max(MathF.Abs(p.Z) - 0.0013f, Cut.LegX - p.X), seam);
            _leg.Fill(Band(0.092f, 0.0015f), seam);
            _trunk.Fill(Front(Flat.Stroke(new(0.085f, 0.60f, 0.001f), new(0.108f, 0.555f, 0.001f)).BothSides()), seam);
        }

        if (piece.Has("stripe"))
        {
            var stripe = piece.Color("stripe", Dyes.White);
            // Two stripes 5.6 mm wide lie either side of the side line, with 4.4 mm between them.
            _leg.Fill(p => MathF.Max(MathF.Abs(MathF.Abs(p.Z) - 0.005f) - 0.0028f, Cut.LegX - p.X), stripe);
        }

        if (piece.Has("turned"))
        {
            _leg.Fill(p => p.Y - 0.118f, piece.Color(1)).Fill(Band(0.118f, 0.0014f), Dyes.Seam(piece.Color(1)));
        }
    }

    private void PaintSocks(Piece piece)
    {
        float high = piece.Number("high", 0.14f);
        _leg.Fill(p => p.Y - high, piece.Color());
        // The cuff ends 8.5 mm below the sock's top, and the line after it starts just beneath.
        _leg.Fill(Band(high - 0.004f, 0.0045f), piece.Color().Shade(0.93f));
        _leg.Fill(Band(high - 0.0095f, 0.0008f), Dyes.Seam(piece.Color()));
        if (piece.Has("stripes"))
        {
            _leg.Fill(Band(high - 0.020f, 0.0028f), piece.Color(1)).Fill(Band(high - 0.030f, 0.0028f), piece.Color(1));
        }
    }
}
