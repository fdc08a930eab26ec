using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>An outfit with head and hands, from fine to coarse. The parts of each mesh are costume, skin, scalp, eyes and mouth.</summary>
internal sealed record BodyModel(Mesh[] Meshes, Picture Cloth)
{
    private const float FarthestTriangleShare = 0.4f;

    public static BodyModel Make(Outfit outfit)
    {
        var cut = new Cut(outfit);
        Mesh[] meshes = [.. Enumerable.Range(0, Detail.Levels).Select(level => Build(outfit, cut, new Detail(level)))];

        // The coarse mesh serves for two distances.
        return new BodyModel([.. meshes, meshes[^1], EdgeCollapse.Thin(meshes[^1], FarthestTriangleShare, joinsSeams: true)], Dyer.Paint(outfit, cut));
    }

    /// <summary>Head and neck alone, with the same parts, for pictures of hair.</summary>
    public static Mesh Bust()
    {
        var (skin, detail) = (new Surface(), new Detail(0));
        Head.AddTo(skin, detail);
        return Join("bust", new Surface(), skin, detail);
    }

    private static Mesh Build(Outfit outfit, Cut cut, Detail detail)
    {
        var skin = new Surface();
        Head.AddTo(skin, detail);
        Hand.AddTo(skin, detail);
        return Join($"{outfit.Key} {detail.Level}", Tailor.Sew(outfit, cut, detail), skin, detail);
    }

    private static Mesh Join(string name, Surface cloth, Surface skin, Detail detail)
    {
        var eyes = new Surface();
        var mouth = new Surface();
        float lift = detail.Level switch { 0 => 0.0042f, 1 => 0.0050f, _ => 0.017f };
        FaceCanvas.AddPlate(eyes, EyePainter.FaceArea, detail.Pieces(13), detail.Pieces(8), lift);
        FaceCanvas.AddPlate(mouth, MouthPainter.FaceArea, detail.Pieces(4), detail.Pieces(3), lift * 1.3f);

        var body = new Surface();
        var parts = new List<MeshPart>();
        foreach (var part in new[] { cloth, skin, Head.Scalp(detail), eyes, mouth })
        {
            parts.Add(new MeshPart(body.Indices.Count, part.Indices.Count));
            body.Add(part);
        }

        return body.ToMesh(name, parts);
    }
}
