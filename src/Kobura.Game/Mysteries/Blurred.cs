using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Mysteries;

/// <summary>A blurred picture of a camera's last view, as the background of a thing that the player examines.</summary>
internal static class Blurred
{
    private const int HeightPixels = 72;

    private const int BlurPixels = 3;

    private const float DistanceMetres = 4f;

    /// <summary>Puts the blurred picture in front of another camera. It is taken in the next frame, before that camera draws.</summary>
    /// <param name="eye">The camera whose view is blurred.</param>
    /// <param name="it">The object that becomes the picture.</param>
    /// <param name="at">Position of the other camera, which looks forward.</param>
    /// <param name="view">The other camera's vertical field of view in degrees.</param>
    public static SceneObject Show(Camera eye, SceneObject it, Vector3 at, float view)
    {
        var window = eye.World.Interface.Size;
        int width = Math.Clamp((int)(HeightPixels * window.X / window.Y), 16, 400);

        // The picture is a little larger than the view, since the view's middle may be shifted.
        float high = 2.2f * DistanceMetres * MathF.Tan(view * MathF.PI / 360f), wide = high * width / HeightPixels;
        it.Transform.Position = at + (Vector3.UnitZ * DistanceMetres);
        var material = new Material("behind") { Shading = Shading.Unlit };
        var taken = it.World.Create("LastLook");
        taken.Transform.SetParent(it.Transform, keepWorld: false);
        taken.Transform.SetPositionAndRotation(eye.Transform.Position, eye.Transform.Rotation);
        taken.Add<Camera>(c =>
        {
            (c.FieldOfView, c.FarMetres, c.Order, c.Layers, c.Target) = (eye.FieldOfView, eye.FarMetres, -1, eye.Layers, new Texture(width, HeightPixels, "last look"));
            c.Photographed = picture =>
            {
                material.Texture = new Texture(Blur(picture), "behind");
                it.Add<MeshRenderer>(r => (r.Mesh, r.Material, r.CastsShadow) = (Sheet(wide, high), material, false));
                c.Enabled = false;
            };
        });
        return it;
    }

    private static Mesh Sheet(float wide, float high) => new(
        [new(-wide / 2f, -high / 2f, 0f), new(wide / 2f, -high / 2f, 0f), new(wide / 2f, high / 2f, 0f), new(-wide / 2f, high / 2f, 0f)],
        [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        [0, 2, 1, 0, 3, 2],
        "behind")
    {
        TexCoords = [new(0f, 1f), new(1f, 1f), new(1f, 0f), new(0f, 0f)],
    };

    private static Picture Blur(Picture picture)
    {
        for (int i = 0; i < 4; i++)
        {
            picture = BlurAlong(picture, i % 2 == 0 ? 1 : 0);
        }

        return picture;
    }

    private static Picture BlurAlong(Picture from, int across)
    {
        var to = new Picture(from.Width, from.Height);
        for (int y = 0; y < from.Height; y++)
        {
            for (int x = 0; x < from.Width; x++)
            {
                var sum = Vector4.Zero;
                for (int d = -BlurPixels; d <= BlurPixels; d++)
                {
                    sum += from[Math.Clamp(x + (d * across), 0, from.Width - 1), Math.Clamp(y + (d * (1 - across)), 0, from.Height - 1)].ToVector();
                }

                sum /= (2f * BlurPixels) + 1f;
                to[x, y] = Color.FromParts(sum.X, sum.Y, sum.Z);
            }
        }

        return to;
    }
}
