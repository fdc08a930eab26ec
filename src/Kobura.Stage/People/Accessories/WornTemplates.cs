using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class WornTemplates
{
    internal const float OutlineMetres = 0.0035f;

    /// <param name="at">The place on the modelled body around which the piece swings.</param>
    public static void AddWorn(
        this Catalogue catalogue, string name, string bone, Action<Craft> make, Vector3 at = default, float behind = 0f,
        bool coversCrown = false, bool pair = false, float gloss = 0f, Action<SceneObject>? more = null)
    {
        var carrier = HumanSkeleton.PlaceOf(bone);
        var middle = at == default ? carrier : at;
        catalogue.AddTemplate("accessories/" + name, it =>
        {
            it.Add(new WornPiece
            {
                Bone = bone,
                Pivot = middle - carrier,
                BackDepthMetres = behind,
                CoversCrown = coversCrown,
                IsPair = pair,
                Model = () => Made(make).ToMesh(name, middle),
                Material = new Material(name) { Gloss = gloss, Outline = OutlineMetres },
            });
            more?.Invoke(it);
        });
    }

    /// <summary>Adds a piece that lies on the lower face and fits every <see cref="Jaw"/>. Single hairs are too thin for an outline.</summary>
    public static void AddOnFace(this Catalogue catalogue, string name, Action<Craft> make, float gloss = 0f, bool isHair = false) =>
        catalogue.AddTemplate("accessories/" + name, it => it.Add(new WornPiece
        {
            Model = () => Made(make).Bind(BodyBones.Face).ToMesh(name, Vector3.Zero),
            Material = new Material(name) { Gloss = gloss, Outline = isHair ? 0f : OutlineMetres },
        }));

    /// <summary>Adds a piece that lies on the clothes and bends with them. Parts without a binding follow the trunk.</summary>
    public static void AddSewn(this Catalogue catalogue, string name, Action<Craft, Cut> make, float behind = 0f, bool hidesLegs = false, float gloss = 0f) =>
        catalogue.AddTemplate("accessories/" + name, it => it.Add(new WornPiece
        {
            BackDepthMetres = behind,
            HidesLegs = hidesLegs,
            Sewn = cut => WornPiece.WithLooser(Made(m => make(m, cut)).Bind(BodyBones.Trunk).ToMesh(name, Vector3.Zero)),
            Material = new Material(name) { Gloss = gloss, Outline = OutlineMetres },
        }));

    private static Craft Made(Action<Craft> make)
    {
        var craft = new Craft();
        make(craft);
        return craft;
    }
}
