/*
 * Makes a clip of two parallel bars laid on the hair, worn on the Head bone.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class HairClip
{
    [Template("accessories/clip")]
    public static void Build(SceneObject it) => it.Add(
        new WornPiece { Bone = "Head", Model = Model, Material = new Material("clip") { Tint = Color.FromHex("#F2C14E"), Gloss = 0.4f, Outline = 0.003f } });

    private static Mesh Model()
    {
        var clip = new Surface();
        foreach (float lower in new[] { 0f, 0.030f })
        {
            var path = new Vector3[6];
            for (int i = 0; i < path.Length; i++)
            {
                float t = i / (path.Length - 1f);
                // t runs from 0 to 1, so each bar drops 0.022 along its length, and the second
                // keeps the same slant 0.030 lower.
                path[i] = OnHair.At(0.385f + (t * 0.045f), 1.335f - lower - (t * 0.022f), 0.015f);
            }

            Tube.AddTo(clip, path, 0.0075f, 8, Color.White, flat: 0.6f);
        }

        return clip.ToMesh("clip");
    }
}
