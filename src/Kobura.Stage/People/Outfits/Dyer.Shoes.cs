/*
 * Paints one of four shoe styles on a shared base, then adds the sole. The first match among
 * sneaker, strap and plain decides, and a shoe with none of them becomes a loafer. Details on the
 * upper are flat shapes that OnTop lays over the foot, and PaintSneaker adds toe, heel, tongue and
 * laces.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed partial class Dyer
{
    private void PaintShoes(Piece piece)
    {
        var color = piece.Color();
        var seam = Dyes.Seam(color);
        // Above 0.087 m the shoe is darker, which sets off its upper rim.
        _shoe.Fill(color).Fill(static p => 0.087f - p.Y, color.Shade(0.88f));
        if (piece.Has("sneaker"))
        {
            PaintSneaker(piece.Color(1), color, seam);
        }
        else if (piece.Has("strap"))
        {
            var open = OnTop(Flat.Oval(new(0f, 0.030f), new(0.024f, 0.036f)), 0.052f);
            // The cut-out is only painted: it takes the colour of the socks, else the legs, else
            // the shoe itself.
            _shoe.Fill(open, _outfit.Find("socks")?.Color() ?? _outfit.Find("legs")?.Color() ?? color).Line(open, 0.0026f, seam);
            DistanceShape strap = static p => MathF.Max(MathF.Abs(p.Z - 0.030f) - 0.0075f, 0.042f - p.Y);
            _shoe.Fill(strap, color).Line(strap, 0.0018f, seam);
            // A ball of 8.5 mm radius marks the fastening on the outer end of the strap.
            _shoe.Fill(static p => new Vector3(p.X - Cut.LegX - 0.034f, p.Y - 0.060f, p.Z - 0.030f).Length() - 0.0085f, Color.FromHex("#F0C04F"));
        }
        else if (!piece.Has("plain"))
        {
            // The usual shoe is a loafer.
            var top = OnTop(Flat.Oval(new(0f, 0.045f), new(0.029f, 0.043f)), 0.040f);
            _shoe.Fill(top, color.Shade(1.14f)).Line(top, 0.0022f, seam);
            DistanceShape band = static p => MathF.Max(MathF.Abs(p.Z - 0.044f) - 0.0070f, 0.044f - p.Y);
            _shoe.Fill(band, color).Line(band, 0.0018f, seam).Fill(OnTop(Flat.Box(new(0f, 0.044f), new(0.0075f, 0.0018f)), 0.05f), seam);
        }

        // Painted last so that it cuts toe cap, heel and straps off cleanly at 16.5 mm. Without a
        // "sole" colour sneakers get white and other shoes their seam colour.
        _shoe.Fill(static p => p.Y - 0.0165f, piece.Color("sole", piece.Has("sneaker") ? Dyes.White : seam)).Fill(Band(0.0168f, 0.0011f), Dyes.Seam(seam));
    }

    private void PaintSneaker(Color second, Color color, Color seam)
    {
        // The ball's centre is almost on the ground, so its upper half forms the toe cap.
        DistanceShape toe = static p => (p - new Vector3(Cut.LegX, 0.004f, 0.112f)).Length() - 0.046f;
        DistanceShape heel = static p => MathF.Max((p - new Vector3(Cut.LegX, 0.040f, -0.052f)).Length() - 0.028f, p.Z);
        _shoe.Fill(toe, second).Line(toe, 0.0022f, seam).Fill(heel, second).Line(heel, 0.0020f, seam);
        var tongue = OnTop(Flat.Box(new(0f, 0.042f), new(0.0165f, 0.030f), 0.010f), 0.046f);
        _shoe.Fill(tongue, color.Shade(0.84f)).Line(tongue, 0.0018f, seam);
        foreach (float lace in new[] { 0.024f, 0.037f, 0.050f, 0.062f })
        {
            // Laces follow the tongue and stick out 3 mm past it on both sides. The 4 mm rise
            // makes them slant.
            _shoe.Fill(OnTop(Flat.Stroke(new(-0.0195f, lace, 0.0026f), new(0.0195f, lace + 0.004f, 0.0026f)), 0.044f), Dyes.White);
        }
    }

    /// <summary>A flat shape, X across and Y towards the toes, on the top of the foot.</summary>
    private static DistanceShape OnTop(DistanceShape shape, float above) =>
        p => MathF.Max(shape(new Vector3(p.X - Cut.LegX, p.Z, 0f)), above - p.Y);
}
