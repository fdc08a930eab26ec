using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Npc;

/// <summary>The phases of the school day, shared out over the hours of day and night.</summary>
public sealed class Timetable : Component
{
    private const float Dawn = SchoolClock.Dawn, Noon = 12f, Dusk = SchoolClock.Dusk;

    private const float Early = 0.15f;

    private const float LookEvery = 0.5f;

    private const float EarlyBell = 0.6f;

    public const float PhaseTime = 100f;

    private const float Dallying = 0.08f;

    private const float LastHour = Dusk - 1.2f;

    private const float NearlyThere = 110f;

    private const float Jump = 0.1f;

    private const float Racing = 2f;

    private static readonly string[] Names =
        ["Break", "Before school", "School begins", "Lessons", "Sport outdoors", "Gym class", "Music", "After school", "Night", "The mission ends"];

    private DayPhase[] _phases = [];
    private float _untilLook;
    private float _hour;

    // A phase to which the clock was set runs at the clock's usual speed; -1 for none.
    private int _chosen = -1;
    private bool _hasToldOfNight;

    private bool _isToldByRoom;

    public DayPhase Now => Instead ?? (Index < _phases.Length ? _phases[Index] : DayPhase.BED_TIME);

    public DayPhase? Instead { get; set; }

    public IReadOnlyList<DayPhase> Phases => _phases;

    public float Progress => (PassedOf(SchoolClock.Instance.Hour) % 1f + 1f) % 1f;

    /// <summary>Name of the person to whom the player's quest leads; empty for none.</summary>
    public string Sought { get; private set; } = "";

    /// <summary>Whether the quest accepts any person, not only the named one.</summary>
    public bool IsAnybodySought { get; private set; }

    public bool HasEase { get; set; }

    public int Index => (int)PassedOf(SchoolClock.Instance.Hour);

    public Vector3 Yard { get; set; }

    public bool IsMeeting => Now is DayPhase.BEFORE_SCHOOL or DayPhase.SCHOOL_STARTS;

    public bool HasLessons => IsLesson(Now);

    /// <summary>The present lesson, or the one for which the early bell has rung; a break if there is none.</summary>
    public DayPhase Lesson =>
        HasLessons ? Now : Instead is null && Progress > EarlyBell && _phases.ElementAtOrDefault(Index + 1) is var next && IsLesson(next) ? next : DayPhase.OFF;

    /// <summary>A break if no other lesson follows today.</summary>
    public DayPhase NextLesson => _phases.Skip(Index + 1).TakeWhile(static p => p != DayPhase.BED_TIME).FirstOrDefault(IsLesson);

    public float Left => (1f - Progress) * PhaseTime;

    public string Bell => SchoolClock.Read(SchoolClock.Instance.Hour + ((1f - Progress) * HoursPerPhase(SchoolClock.Instance.Hour)));

    /// <summary>Factor of the clock's speed. It has no effect in a room.</summary>
    public float Tempo { get; set; } = 1f;

    public bool IsExpected(string name) => name == Sought || Appointment.Of(World, name) is not null;

    public bool HasLesson(string name) => HasLessons && !IsExpected(name);

    public static DayPhase Read(string name) => Enum.TryParse<DayPhase>(name, out var phase) && Enum.IsDefined(phase) ? phase : DayPhase.OFF;

    public static string NameOf(DayPhase phase) => Names[(int)phase];

    private static bool IsLesson(DayPhase phase) => phase is >= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC;

    protected override void OnWake()
    {
        // The first day begins in the morning, even if it was later on the map before.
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

            // On the way to a lesson the player's quest still counts.
            if (QuestManager.Instance.Visited is not { Target.Length: 0 })
            {
                // If the present quest is a riddle without a target, the giver of another quest counts.
                string next = QuestManager.Instance.Next?.Target is { Length: > 0 } target ? target : QuestManager.Instance.Offers.FirstOrDefault()?.Target ?? "";
                IsAnybodySought = next == QuestHint.Anybody;
                Sought = IsAnybodySought ? World.First<Wayfinder>()?.Target?.Name ?? "" : next;
            }
        }
    }

    protected override void OnDestroy() => SchoolClock.Instance.Pace = 1f;

    /// <summary>In a room all clocks run at the same speed.</summary>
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

    private bool IsNightEarly(float hour) =>
        hour is > LastHour and < Dusk && World.First<Wayfinder>() is { Metres: < NearlyThere, Target: { IsDestroyed: false } target } && target.Get<Mind>() is not null;

    private float HoursPerPhase(float hour) =>
        PhasesByDay is var day && (day == 0 || hour is < Dawn or >= Dusk) ? (24f - Dusk + Dawn) / Math.Max(1, _phases.Length - day)
        : hour < SchoolClock.Morning ? (SchoolClock.Morning - Dawn) / Early
        : (Dusk - SchoolClock.Morning) / (day - Early);

    /// <summary>Bedtimes between other phases, such as naps, belong to the day.</summary>
    private int PhasesByDay =>
        Array.IndexOf(_phases, DayPhase.BED_TIME, Array.FindLastIndex(_phases, static p => p is not (DayPhase.OFF or DayPhase.BED_TIME)) + 1) is >= 0
            and var day ? day : _phases.Length;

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
