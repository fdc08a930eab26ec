/*
 * Builds one mesh for a handmade thing at one of its places on the body. Make goes through the
 * parts that aren't hidden, draws each with Shape in a dyeable or fixed colour, and moves it by
 * its own matrix and then by the place's. Wearable also serves callers that need a worn colour
 * without a mesh.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Things;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>Models what players build to wear.</summary>
internal static class HandmadeModel
{
    // What is nearer to the middle of the trunk than this would hang before the body.
    private const float BehindTheBack = -0.04f;

    /// <summary>The mesh for one of a thing's places, around the bone there.</summary>
    public static Mesh Make(HandmadeThing thing, HandmadeThing.Place place)
    {
        var (all, whole) = (new Craft(), To(place.scale, place.rot, place.pos));
        foreach (var part in thing.item.jsonUserGeneratedItemList.Where(static p => p.visibility != HandmadeThing.Part.Hidden))
        {
            // With row vectors, the left matrix acts first: the part is placed within the thing,
            // then the thing around the bone. A part at x = 1 under a place that scales by 2 and
            // moves by 3 ends at x = 5.
            var at = To(part.scale, part.rot, part.pos) * whole;
            // Only the part's origin is tested, not its extent. On the back, Z = -0.05 stays and Z
            // = -0.04 is left out.
            if (place.node != HandmadeThing.Back || at.Translation.Z < BehindTheBack)
            {
                var craft = new Craft();
                all.Add(Shape(place.isTinted ? craft.Dye() : craft.Paint(ColorOf(part).ToHex()), part.resourcePath).Placed(at));
            }
        }

        return all.ToMesh("handmade", Vector3.Zero);
    }

    /// <summary>A colour as one may wear it: nothing looks like skin.</summary>
    internal static Color Wearable(HandmadeThing.Triple color)
    {
        var paint = Color.FromParts(color.x, color.y, color.z);
        return OpaqueCloth.Of(paint, paint);
    }

    /// <summary>
    /// The first material with a changed colour decides. If there is none, the part is plain white
    /// and doesn't pass through Wearable.
    /// </summary>
    private static Color ColorOf(HandmadeThing.Part part) =>
        part.materials.Find(static m => !m.colorUntouched) is { } paint ? Wearable(paint.color) : Color.White;

    /// <summary>
    /// The order matters: scaling after the turn would skew the part, and scaling after the move
    /// would also shift it.
    /// </summary>
    private static Matrix4x4 To(HandmadeThing.Triple scale, HandmadeThing.Triple turn, HandmadeThing.Triple place) =>
        Matrix4x4.CreateScale(scale.ToVector()) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(turn.ToVector())) * Matrix4x4.CreateTranslation(place.ToVector());

    /// <summary>
    /// An unknown name adds no geometry, unlike in FirstShapes.Draw, which falls back to the drop.
    /// The listed shapes repeat the measures used there, so change both together to keep them
    /// alike.
    /// </summary>
    private static Craft Shape(Craft m, string shape) => shape switch
    {
        "shapes/ball" => m.Ball(default, 0.5f),
        "shapes/box" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.5f, Emblem.Tile),
        "shapes/pipe" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.5f, Emblem.Disc),
        "shapes/cone" => m.Limb(Vector3.UnitZ, (new(0f, -0.5f, 0f), 0f), (new(0f, -0.49f, 0f), 0.5f), (new(0f, 0.48f, 0f), 0.02f), (new(0f, 0.5f, 0f), 0f)),
        "shapes/ring" => m.Hoop(default, Vector3.UnitZ, 0.42f, 0.08f),
        "shapes/star" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.1f, Emblem.Star),
        "shapes/flower" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.1f, Emblem.Flower),
        "shapes/heart" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.14f, Emblem.Heart),
        "shapes/drop" => m.Limb(Vector3.UnitZ, (new(0f, -0.5f, 0f), 0f), (new(0f, -0.22f, 0f), 0.28f), (new(0f, 0.2f, 0f), 0.13f), (new(0f, 0.5f, 0f), 0f)),
        _ => m,
    };
}
