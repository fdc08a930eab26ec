using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Npc;

/// <summary>
/// What the school does at which hour. The phases up to the last bed time share the day, the others the night. Each takes its time, and the
/// clock follows.
/// </summary>
public sealed class Timetable : Component
{
    /// <summary>Hours of the day.</summary>
    private const float Dawn = SchoolClock.Dawn, Noon = 12f, Dusk = SchoolClock.Dusk;

    // Part of the first phase that is over when players usually arrive.
    private const float Early = 0.15f;
    private const float LookEvery = 0.5f;

    // Part of a phase after which the early bell calls to the next lesson: that leaves time to walk there from the street.
    private const float EarlyBell = 0.6f;

    /// <summary>Seconds that a phase lasts.</summary>
    public const float PhaseTime = 100f;

    // The end of the day slows down while the player is close to a quest's person: the pace, the hour from which on, and the distance in metres.
    private const float Dallying = 0.08f;
    private const float LastHour = Dusk - 1.2f;
    private const float NearlyThere = 110f;

    // Hours in one frame from which on somebody must have changed the time.
    private const float Jump = 0.1f;

    // Pace from which on the clock visibly races; 1 is the usual one.
    private const float Racing = 2f;

    private static readonly string[] Names =
        ["Break", "Before school", "School begins", "Lessons", "Sport outdoors", "Gym class", "Music", "After school", "Night", "The mission ends"];

    private DayPhase[] _phases = [];
    private float _untilLook;
    private float _hour;
    private int _chosen = -1;
    private bool _hasToldOfNight;

    // The room's timetable is known: a later change rings no bell.
    private bool _isToldByRoom;

    public DayPhase Now => Instead ?? (Index < _phases.Length ? _phases[Index] : DayPhase.BED_TIME);

    /// <summary>A phase that replaces the usual day, as during a mission.</summary>
    public DayPhase? Instead { get; set; }

    /// <summary>All phases from the morning on.</summary>
    public IReadOnlyList<DayPhase> Phases => _phases;

    /// <summary>How much of the present phase is over, from 0 to 1.</summary>
    public float Progress => (PassedOf(SchoolClock.Instance.Hour) % 1f + 1f) % 1f;

    /// <summary>Name of the person that the player's quest leads to.</summary>
    public string Sought { get; private set; } = "";

    /// <summary>Any person will do for the quest: <see cref="Sought"/> is only the nearest one.</summary>
    public bool IsAnybodySought { get; private set; }

    /// <summary>Nobody's needs grow meanwhile.</summary>
    public bool HasEase { get; set; }

    /// <summary>The number of the phase that it is.</summary>
    public int Index => (int)PassedOf(SchoolClock.Instance.Hour);

    /// <summary>Where students meet before the first lesson.</summary>
    public Vector3 Yard { get; set; }

    /// <summary>They have come and wait for the bell.</summary>
    public bool IsMeeting => Now is DayPhase.BEFORE_SCHOOL or DayPhase.SCHOOL_STARTS;

    public bool HasLessons => IsLesson(Now);

    /// <summary>The lesson that is on, or to which the early bell has called; a break if there is none.</summary>
    public DayPhase Lesson =>
        HasLessons ? Now : Instead is null && Progress > EarlyBell && _phases.ElementAtOrDefault(Index + 1) is var next && IsLesson(next) ? next : DayPhase.OFF;

    /// <summary>The next lesson of the day after the present phase; a break if there is none.</summary>
    public DayPhase NextLesson => _phases.Skip(Index + 1).TakeWhile(static p => p != DayPhase.BED_TIME).FirstOrDefault(IsLesson);

    /// <summary>Seconds that are left of the present phase at its usual pace.</summary>
    public float Left => (1f - Progress) * PhaseTime;

    /// <summary>When the present phase ends, such as "12:37".</summary>
    public string Bell => SchoolClock.Read(SchoolClock.Instance.Hour + ((1f - Progress) * HoursPerPhase(SchoolClock.Instance.Hour)));

    /// <summary>Pace of the day for a player alone; 1 is the usual one. The day waits for latecomers to a lesson and shortens the wait for early ones.</summary>
    public float Tempo { get; set; } = 1f;

    /// <summary>Whether a quest of the player needs the person now. Their own needs rest meanwhile.</summary>
    public bool IsExpected(string name) => name == Sought || Appointment.Of(World, name) is not null;

    /// <summary>Whether they have a lesson now. Expected people are where the quest says, and not in class.</summary>
    public bool HasLesson(string name) => HasLessons && !IsExpected(name);

    /// <summary>What a save calls a phase; unknown names are a break.</summary>
    public static DayPhase Read(string name) => Enum.TryParse<DayPhase>(name, out var phase) && Enum.IsDefined(phase) ? phase : DayPhase.OFF;

    /// <summary>What players read for it.</summary>
    public static string NameOf(DayPhase phase) => Names[(int)phase];

    private static bool IsLesson(DayPhase phase) => phase is >= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC;

    protected override void OnWake()
    {
        // The first day begins in the morning, however late it was on an island.
        if (World.Room is null && SchoolClock.Instance.Hour is < Dawn or > Noon && DialogueManager.Instance.Lua[QuestManager.PeopleMet] is 0.0)
        {
            SchoolClock.Instance.PassTo(SchoolClock.Morning);
        }

        LookUp();
        _hour = SchoolClock.Instance.Hour;
    }

    protected override void OnFrame(float seconds)
    {
        KeepTime();
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            LookUp();

            // A visit on the way to a lesson is still waited for.
            if (QuestManager.Instance.Visited is not { Target.Length: 0 })
            {
                // While the quest is a riddle without a target, the player may go to the giver of another one.
                string next = QuestManager.Instance.Next?.Target is { Length: > 0 } target ? target : QuestManager.Instance.Offers.FirstOrDefault()?.Target ?? "";
                IsAnybodySought = next == QuestHint.Anybody;
                Sought = IsAnybodySought ? World.First<Wayfinder>()?.Target?.Name ?? "" : next;
            }
        }
    }

    protected override void OnDestroy() => SchoolClock.Instance.Pace = 1f;

    /// <summary>A chosen hour lasts as long as usual. The clocks of a room all go at the same pace.</summary>
    private void KeepTime()
    {
        var clock = SchoolClock.Instance;
        if (MathF.Abs(MathF.IEEERemainder(clock.Hour - _hour, 24f)) > Jump)
        {
            _chosen = Index;
        }

        _hour = clock.Hour;
        float usual = _chosen == Index || World.Room is not null ? 1f : HoursPerPhase(clock.Hour) * SchoolClock.SecondsPerHour / PhaseTime;
        clock.Pace = World.Room is null ? usual * Tempo * (IsNightEarly(clock.Hour) ? Dallying : 1f) : usual;
        if (!_hasToldOfNight && clock.IsNight && clock.Passes && clock.Pace > Racing)
        {
            _hasToldOfNight = true;
            World.Interface.Notice("The night passes faster than the day");
        }
    }

    /// <summary>Whether it is about to get night while the player has nearly reached a person.</summary>
    private bool IsNightEarly(float hour) =>
        hour is > LastHour and < Dusk && World.First<Wayfinder>() is { Metres: < NearlyThere, Target: { IsDestroyed: false } target } && target.Get<Mind>() is not null;

    private float HoursPerPhase(float hour) =>
        PhasesByDay is var day && (day == 0 || hour is < Dawn or >= Dusk) ? (24f - Dusk + Dawn) / Math.Max(1, _phases.Length - day)
        : hour < SchoolClock.Morning ? (SchoolClock.Morning - Dawn) / Early
        : (Dusk - SchoolClock.Morning) / (day - Early);

    /// <summary>Sport after a nap is by day, too.</summary>
    private int PhasesByDay =>
        Array.IndexOf(_phases, DayPhase.BED_TIME, Array.FindLastIndex(_phases, static p => p is not (DayPhase.OFF or DayPhase.BED_TIME)) + 1) is >= 0
            and var day ? day : _phases.Length;

    /// <summary>The player may have changed the day meanwhile.</summary>
    private void LookUp()
    {
        if (!_isToldByRoom)
        {
            _phases = [.. SchoolSetup.Now.Phases];
            _isToldByRoom = World.Room?.Room?.Properties.ContainsKey(RoomKeys.School) == true;
        }
    }

    private float PassedOf(float hour)
    {
        int day = PhasesByDay;
        return hour is < Dawn or >= Dusk ? day + ((hour - Dusk + 24f) % 24f / (24f - Dusk + Dawn) * (_phases.Length - day))
            : day == 0 ? 0f
            : hour < SchoolClock.Morning ? (hour - Dawn) / (SchoolClock.Morning - Dawn) * Early
            : Early + ((hour - SchoolClock.Morning) / (Dusk - SchoolClock.Morning) * (day - Early));
    }
}
