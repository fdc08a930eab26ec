/*
 * Takes pictures of range targets by placing their template on a wooden floor in a small scene,
 * and keeps each texture for later calls.
 */
using System.Collections.Concurrent;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage.Models;

namespace Kobura.Game.Combat;

internal static class TargetPictures
{
    private static readonly ConcurrentDictionary<string, Texture> Taken = [];

    /// <summary>
    /// Names are mapped before the lookup, so "TARGET" and "Any" share one picture. Any other name
    /// has to exist as a template under "range/".
    /// </summary>
    public static Texture Of(string thing) => Taken.GetOrAdd(thing switch { "TARGET" or "Any" => "SPRING_TARGET", _ => thing }, static kind =>
    {
        // The spring target is tall, so its camera stands higher and farther back than for the
        // small things.
        return new PlacePicture("range-" + kind, Build, () => (new Vector3(0.5f, kind == "SPRING_TARGET" ? 1.6f : 0.35f, kind == "SPRING_TARGET" ? 3.4f : 0.9f),
            new Vector3(0f, kind == "SPRING_TARGET" ? 1.2f : 0.13f, 0f), 30f), Hour: 11f)
            .Show(192, 144);

        IEnumerable<float> Build(Scene scene)
        {
            var board = new Model();
            board.Paint(Palette.WoodLight, Finish.Airy).Floor(-30f, -30f, 30f, 30f, 0f, 10f);
            ModelObjects.Show(scene.Add("Board"), MeshCutter.Cut(board, float.PositiveInfinity));
            scene.Place("range/" + kind);
            yield return 1f;
        }
    });
}
