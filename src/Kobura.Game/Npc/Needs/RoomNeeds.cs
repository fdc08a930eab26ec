/*
 * Every 3 seconds, passes on what this game knows about needs in a multiplayer room. The leading
 * master writes the pause setting from its Timetable to the room, and the others copy it back;
 * then the needs of students moved here go out as one ShowNeeds.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Students;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Shares the needs of the students that this game moves, and whether needs grow at all.</summary>
[PartOf(Home.Room)]
public sealed class RoomNeeds : Component
{
    private const float MessageSeconds = 3f;

    private const string PausedNeedsKey = "ease";

    private float _secondsUntilMessage;

    // A master who hasn't opened the room adopts the room's setting before changing it.
    private bool _hasReadSetting;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilMessage -= seconds;
        if (_secondsUntilMessage > 0f || World.Room is not { Room: { } room } client || World.First<Timetable>() is not { } table)
        {
            return;
        }

        _secondsUntilMessage = MessageSeconds;
        // A missing key or a value that isn't a bool counts as false.
        bool hasEase = room.Properties.GetValueOrDefault(PausedNeedsKey) is true;
        bool leads = client.IsMaster && (_hasReadSetting || client.HasOpenedRoom);
        // Must come after "leads" is worked out, or a new master would overwrite the room's
        // setting at its first turn.
        _hasReadSetting = true;
        if (!leads)
        {
            table.HasPausedNeeds = hasEase;
        }
        else if (table.HasPausedNeeds != hasEase)
        {
            client.ChangeRoom(new Dictionary<string, object?> { [PausedNeedsKey] = table.HasPausedNeeds });
        }

        // Names and bytes are both taken from this array, so they share one order, on which
        // ShowNeeds relies.
        Needs[] mine = [.. World.All<SharedStudent>().Where(static s => s.IsMovedHere).Select(static s => s.Student?.Get<Needs>()).OfType<Needs>()];
        if (mine.Length > 0)
        {
            World.Do(new ShowNeeds([.. mine.Select(static n => n.Object.Name)], [.. mine.SelectMany(static n => n.ToBytes())]));
        }
    }
}
