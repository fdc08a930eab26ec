using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Shares the needs of the students that this game moves, and whether needs grow at all.</summary>
[PartOf(Home.Room)]
public sealed class RoomNeeds : Component
{
    private const float TellEvery = 3f;

    private const string EaseKey = "ease";

    private float _untilTold;

    // Even a new master takes over the room's setting first.
    private bool _hasCome;

    protected override void OnFrame(float seconds)
    {
        _untilTold -= seconds;
        if (_untilTold > 0f || World.Room is not { Room: { } room } client || World.First<Timetable>() is not { } table)
        {
            return;
        }

        _untilTold = TellEvery;
        bool hasEase = room.Properties.GetValueOrDefault(EaseKey) is true;
        bool leads = client.IsMaster && (_hasCome || client.IsFirst);
        _hasCome = true;
        if (!leads)
        {
            table.HasEase = hasEase;
        }
        else if (table.HasEase != hasEase)
        {
            client.ChangeRoom(new Dictionary<string, object?> { [EaseKey] = table.HasEase });
        }

        Needs[] mine = [.. World.All<SharedStudent>().Where(static s => s.IsMovedHere).Select(static s => s.Student?.Get<Needs>()).OfType<Needs>()];
        if (mine.Length > 0)
        {
            World.Do(new ShowNeeds([.. mine.Select(static n => n.Object.Name)], [.. mine.SelectMany(static n => n.ToBytes())]));
        }
    }
}
