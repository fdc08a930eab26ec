/*
 * Adds a catalogue template for each name in HandmadeThing.Shapes. Its callback draws the shape in
 * white through Draw and gives it a material of the same name, so the shape's name serves as key
 * for template, mesh and material alike.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Things;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>The shapes from which the first things were built.</summary>
internal static class FirstShapes
{
    [CatalogueFamily("first-shapes")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (string shape in HandmadeThing.Shapes)
        {
            catalogue.AddTemplate(shape, it => it.Add<MeshRenderer>(r =>
            {
                r.Mesh = Draw(new Craft().Paint("#FFFFFF"), shape).ToMesh(shape, Vector3.Zero);
                r.Materials = [new Material(shape)];
            }));
        }
    }

    /// <summary>
    /// The last arm takes any name that isn't listed, so a new shape without an arm still gets a
    /// mesh: a body pointed at both ends and widest, with radius 0.28, at y = -0.22.
    /// </summary>
    private static Craft Draw(Craft m, string shape) => shape switch
    {
        "shapes/ball" => m.Ball(default, 0.5f),
        "shapes/box" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.5f, Emblem.Tile),
        "shapes/pipe" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.5f, Emblem.Disc),
        "shapes/cone" => m.Limb(Vector3.UnitZ, (new(0f, -0.5f, 0f), 0f), (new(0f, -0.49f, 0f), 0.5f), (new(0f, 0.48f, 0f), 0.02f), (new(0f, 0.5f, 0f), 0f)),
        "shapes/ring" => m.Hoop(default, Vector3.UnitZ, 0.42f, 0.08f),
        "shapes/star" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.1f, Emblem.Star),
        "shapes/flower" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.1f, Emblem.Flower),
        "shapes/heart" => m.Plate(default, Vector3.UnitZ, 0.5f, 0.14f, Emblem.Heart),
        _ => m.Limb(Vector3.UnitZ, (new(0f, -0.5f, 0f), 0f), (new(0f, -0.22f, 0f), 0.28f), (new(0f, 0.2f, 0f), 0.13f), (new(0f, 0.5f, 0f), 0f)),
    };
}
