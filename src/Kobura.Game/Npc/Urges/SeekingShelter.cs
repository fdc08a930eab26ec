using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class SeekingShelter
{
    private const float Run = 2.6f;

    private const float Nearest = 6f;

    private const float Farther = 2.5f;

    private const int Tries = 18;

    private const int Turns = 4;

    [Listed]
    private static readonly Urge Seek = new(
        Nature.Student, static mind => Weather.Instance.RainsOn(mind.Transform.Position) && Umbrellas.HasNone(mind) ? 1.2f : 0f, Follow)
    {
        Insists = true, Rests = 5f,
    };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Roof(mind) is not { } roof)
        {
            // Without a roof nearby the student gets an umbrella.
            mind.IsKeptDry = true;
            yield break;
        }

        yield return Wait.Run(mind.WalkTo(roof, Run));
        for (int i = 0; i < Turns && Weather.Instance.Rains; i++)
        {
            yield return Wait.Run(mind.Linger(turns: 1));
        }
    }

    private static Vector3? Roof(Mind mind)
    {
        for (int i = 0; i < Tries; i++)
        {
            if (mind.World.Get<Navigation>().RandomPoint(mind.Transform.Position, Nearest + (i * Farther), out var place) && !Weather.Instance.RainsOn(place))
            {
                return place;
            }
        }

        return null;
    }
}
