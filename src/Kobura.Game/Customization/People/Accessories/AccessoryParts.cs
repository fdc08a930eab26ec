/*
 * Adds a mesh renderer to an accessory's object; the outline width is written into the given
 * material, so accessories sharing that material share it too.
 */
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>What all accessories do alike.</summary>
internal static class AccessoryParts
{
    public static void Show(SceneObject it, Mesh mesh, Material material, float outline = 0.004f) => it.Add<MeshRenderer>(r =>
    {
        material.Outline = outline;
        r.Mesh = mesh;
        r.Material = material;
    });
}
