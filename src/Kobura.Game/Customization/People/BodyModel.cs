using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// An outfit with the head and hands that look out of it, as meshes from fine to coarse with the parts costume, skin,
/// scalp, eyes and mouth, and the costume's texture. Everyone who wears the outfit shares it.
/// </summary>
internal sealed record BodyModel(Mesh[] Meshes, Picture Cloth)
{
    public static BodyModel Make(Outfit outfit)
    {
        var cut = new Cut(outfit);
        return new BodyModel([.. Enumerable.Range(0, Detail.Levels).Select(level => Build(outfit, cut, new Detail(level)))], Dyer.Paint(outfit, cut));
    }

    private static Mesh Build(Outfit outfit, Cut cut, Detail detail)
    {
        var skin = new Surface();
        Head.AddTo(skin, detail);
        Hand.AddTo(skin, detail);
        var eyes = new Surface();
        var mouth = new Surface();
        float lift = detail.Level switch { 0 => 0.0012f, 1 => 0.004f, _ => 0.011f };
        FaceCanvas.AddPlate(eyes, EyePainter.Area, detail.Pieces(12), detail.Pieces(7), lift);
        FaceCanvas.AddPlate(mouth, MouthPainter.Area, detail.Pieces(4), detail.Pieces(3), lift * 1.3f);

        var body = new Surface();
        var parts = new List<MeshPart>();
        foreach (var part in new[] { Tailor.Sew(outfit, cut, detail), skin, Head.Scalp(detail), eyes, mouth })
        {
            parts.Add(new MeshPart(body.Indices.Count, part.Indices.Count));
            body.Add(part);
        }

        return body.ToMesh($"{outfit.Key} {detail.Level}", parts);
    }
}
