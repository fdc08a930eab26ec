/*
 * Takes a picture of each kind of thing once and keeps it for later requests. Take sets up a small
 * scene in Build, with a lawn and the thing, and Sight then frames the thing by its bounds. Both
 * share the local variable thing, so Build has to run before Sight.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;

namespace Kobura.Game.Builder;

internal static class ThingPictures
{
    private const int PixelWidth = 240;
    private const int PixelHeight = 160;

    private static readonly ConcurrentDictionary<ThingKind, Texture> Taken = [];

    /// <summary>
    /// Two threads that ask for the same new kind at once may both run Take, but both get the one
    /// texture that was stored.
    /// </summary>
    public static Texture Of(ThingKind kind) => Taken.GetOrAdd(kind, static k => Take(k));

    private static Texture Take(ThingKind kind)
    {
        SceneObject? thing = null;
        return new PlacePicture("thing-2-" + kind.Name, Build, Sight, Hour: 11f).Show(PixelWidth, PixelHeight);

        IEnumerable<float> Build(Scene scene)
        {
            var lawn = new Model();
            lawn.Paint(Palette.Grass, Finish.Airy).Floor(-60f, -60f, 60f, 60f, 0f, 20f);
            ModelObjects.Show(scene.Add("Lawn"), MeshCutter.Cut(lawn, float.PositiveInfinity));
            thing = scene.Place(kind.Template);

            // Small parts have their origin in the middle.
            float foot = Bounds.Of(thing).Min.Y;
            thing.Transform.Position = foot < -0.2f ? new Vector3(0f, -foot, 0f) : Vector3.Zero;
            yield return 1f;
        }

        (Vector3, Vector3, float) Sight()
        {
            var box = Bounds.Of(thing!);

            // The camera's field of view in degrees.
            const float View = 24f;
            // Width counts as height at the picture's 3:2 shape: 3 m wide and 1 m high gives 2.
            float wide = MathF.Max(box.Size.Y, MathF.Max(box.Size.X, box.Size.Z) * PixelHeight / PixelWidth);
            var from = Vector3.Normalize(new Vector3(0.55f, 0.42f, 1f)) * (wide * 0.62f / MathF.Tan(View * MathF.PI / 360f) + (box.Size.Z / 2f));
            return (box.Center + from, box.Center, View);
        }
    }
}
