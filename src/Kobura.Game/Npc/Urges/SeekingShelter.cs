/*
 * Sends students who stand in the rain without an umbrella running to a dry place, where they wait
 * for up to four turns or until the rain ends. If Roof finds no such place, HasGotUmbrella is set
 * and nobody walks.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class SeekingShelter
{
    private const float SpeedFactor = 2.6f;

    private const float FirstSearchMetres = 6f;

    private const float AddedSearchMetres = 2.5f;

    private const int MostSearches = 18;

    private const int MostTurns = 4;

    [Listed]
    private static readonly Urge Seek = new(
        Nature.Student, static mind => Weather.Instance.RainsOn(mind.Transform.Position) && Umbrellas.HasNoUmbrella(mind) ? 1.2f : 0f, Follow)
    {
        CanInterrupt = true, LeastRepeatSeconds = 5f,
    };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Roof(mind) is not { } roof)
        {
            mind.HasGotUmbrella = true;
            yield break;
        }

        yield return Wait.Run(mind.WalkTo(roof, SpeedFactor));
        for (int i = 0; i < MostTurns && Weather.Instance.IsRaining; i++)
        {
            yield return Wait.Run(mind.Linger(turns: 1));
        }
    }

    private static Vector3? Roof(Mind mind)
    {
        for (int i = 0; i < MostSearches; i++)
        {
            // The radius grows from 6 metres to 6 + 17 * 2.5 = 48.5 in the last try, so shelter
            // close by is preferred, though the points are random.
            if (mind.World.Get<Navigation>().RandomPoint(mind.Transform.Position, FirstSearchMetres + (i * AddedSearchMetres), out var place) && !Weather.Instance.RainsOn(place))
            {
                return place;
            }
        }

        return null;
    }
}
