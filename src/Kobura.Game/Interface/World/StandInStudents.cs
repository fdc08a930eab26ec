using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Places;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>
/// Fills a map with students as long as nobody else does. They come in the morning and are gone at night. To replace
/// them, leave this component out of the map: nothing else knows them.
/// </summary>
public sealed class StandInStudents : Component
{
    private const float BetweenArrivals = 4f;

    /// <summary>Where students come from who aren't there yet when the map begins.</summary>
    public Vector3 Home { get; set; }

    /// <summary>What they like to be near to.</summary>
    public Vector3 Heart { get; set; }

    protected override void OnStart()
    {
        int most = SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE;
        if (!SchoolClock.Instance.IsNight)
        {
            var places = World.All<Place>().OrderBy(p => Vector3.Distance(p.Transform.Position, Heart)).Take(most / 2).ToArray();
            for (int i = 0; i < most && places.Length > 0; i++)
            {
                Add(places[i % places.Length].Transform.Position);
            }
        }

        StartRoutine(LetIn(most));
    }

    private IEnumerable<Wait> LetIn(int most)
    {
        while (true)
        {
            yield return Wait.Seconds(BetweenArrivals);
            if (!SchoolClock.Instance.IsNight && World.Live<StandInStudent>().Count < most)
            {
                Add(Home);
            }
        }
    }

    private void Add(Vector3 near)
    {
        var at = World.Get<Navigation>().RandomPoint(near, 4f, out var spot) ? spot : near;
        var student = World.Spawn("people/student", at, Angles.ToRotation(0f, World.Random.Next(360), 0f));
        student.Tag = AllStaticMemberVariable.Tag.RESPAWN;
        student.Layer = AllStaticMemberVariable.Layer.NPCc;
        student.Add<StandInStudent>(s => (s.Home, s.Heart) = (Home, Heart));
    }
}
