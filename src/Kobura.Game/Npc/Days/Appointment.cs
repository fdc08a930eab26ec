using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Npc;

/// <summary>A person who waits at a place while a quest is in a certain state: a line of the table "schedule".</summary>
/// <param name="Day">One of <see cref="StoryDays.All"/>; empty for every day.</param>
public sealed record Appointment(string Who, string Day, bool IsAtNight, string Scene, string Movement, string Place, string Quest, string State)
{
    private static readonly Lazy<IReadOnlyList<Appointment>> Table = new(static () =>
        [.. TextTable.Read("schedule").Rows.Select(static r => new Appointment(r[0].Replace('_', ' '), r[1], r[2] == "NIGHT", r[3], r[4], r[5], r[6], r[7]))]);

    public static IReadOnlyList<Appointment> All => Table.Value;

    public static Appointment? Of(World world, string who)
    {
        foreach (var one in All)
        {
            if (one.Who == who && one.IsDue(world))
            {
                return one;
            }
        }

        return null;
    }

    public static bool IsOnTheWay(SceneObject who) =>
        Of(who.World, who.Name) is { } now && who.World.Find(now.Place) is { } place
        && !Acts.IsNear(who.Transform.Position, place.Transform.Position, 2f * Acts.PostToPlaceMetres);

    /// <summary>If <see cref="State"/> is "active", the person also waits for a player who comes to accept the quest.</summary>
    public bool IsDue(World world) =>
        Scene == world.ActiveScene.Name && IsAtNight == SchoolClock.Instance.IsNight && (Day.Length == 0 || Day == StoryDays.Instance.Day)
        && QuestManager.Instance.getQuestState(Quest) is var state
        && (state == State || (state == QuestState.unassigned && State == QuestState.active && world.First<Timetable>()?.SoughtPerson == Who));
}
