/*
 * Turns the part tree of a handmade thing into scene objects. Make creates an object for a part,
 * spawns its model below it, and then calls itself for the inner parts, which so inherit the
 * placement. Show applies position, coats and visibility to an object that Make has built, and
 * leaves the colouring to PartSurfaces.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Handmade;

/// <summary>The first object below a part's object is its visible model.</summary>
public static class PartObjects
{
    /// <param name="dye">Colour for the whole thing, in place of the parts' own colours.</param>
    /// <param name="isJoined">As for <see cref="PartSurfaces.Show"/>.</param>
    /// <returns>Null if this version of the game doesn't know the part.</returns>
    public static SceneObject? Make(HandmadeThing.Part part, Transform under, Color? dye = null, Action<HandmadeThing.Part, SceneObject>? made = null, bool isJoined = false)
    {
        var world = under.Object.World;
        // Inner parts are made further down, so an unknown part leaves out its whole branch.
        if (BuildingParts.WeightOf(part.resourcePath) is null || !world.Catalogue.HasTemplate(part.resourcePath))
        {
            return null;
        }

        var it = world.Create("part", under);
        // The model is spawned before any inner part, which makes it the first child that Show
        // relies on. Its colliders are switched off, as the part is only for looking at.
        foreach (var solid in world.Spawn(part.resourcePath, parent: it.Transform).AllBelow<Collider>().ToArray())
        {
            solid.Enabled = false;
        }

        Show(part, it, dye, isJoined);
        // Runs before the inner parts are made, so a parent is reported ahead of its children.
        made?.Invoke(part, it);
        foreach (var inside in part.childrenJSONUserGeneratedItem)
        {
            Make(inside, it.Transform, dye, made, isJoined);
        }

        return it;
    }

    public static void Show(HandmadeThing.Part part, SceneObject it, Color? dye = null, bool isJoined = false)
    {
        (it.Transform.LocalPosition, it.Transform.LocalRotation, it.Transform.LocalScale) = (part.pos.ToVector(), Angles.ToRotation(part.rot.ToVector()), part.scale.ToVector());
        // Index 0 is the coat of the whole part and is handled below. If an index occurs twice the
        // first entry counts; without DistinctBy, ToDictionary would throw.
        var own = part.materials.Where(static m => m.materialIndex is > 0 and <= PartSurfaces.MostNumberedSurfaces).DistinctBy(static m => m.materialIndex)
            .ToDictionary(static m => m.materialIndex, m => CoatOf(m, dye));
        // The determinant is negative when an odd number of axes is flipped, parents included:
        // scale (-1, 1, 1) is mirrored, (-1, -1, 1) is not. It has to be read after the local
        // transform is set.
        it.Children.First().GetOrAdd<PartSurfaces>().Show(
            CoatOf(part.materials.Find(static m => m.materialIndex == 0), dye), own, isMirrored: it.Transform.WorldMatrix.GetDeterminant() < 0f, isJoined);
        it.ActiveSelf = part.visibility != HandmadeThing.Part.Hidden;
    }

    /// <summary>
    /// A dye wins over the part's own paint. A null colour keeps that of the model.
    /// </summary>
    private static PartSurfaces.Coat CoatOf(HandmadeThing.Paint? paint, Color? dye) =>
        new(dye ?? (paint is { colorUntouched: false } ? WearableColor(paint.color) : null), Pattern.Find(paint?.textureMap ?? ""));

    /// <summary>Tones of skin turn grey.</summary>
    internal static Color WearableColor(HandmadeThing.Triple color)
    {
        var paint = Color.FromParts(color.x, color.y, color.z);
        return OpaqueCloth.Of(paint, paint);
    }
}
