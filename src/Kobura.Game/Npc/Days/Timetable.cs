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
    private const float DawnHour = SchoolClock.Dawn, NoonHour = 12f, DuskHour = SchoolClock.Dusk;

    private const float FirstPhaseShareBeforeMorning = 0.15f;

    private const float CheckSeconds = 0.5f;

    private const float EarlyBellProgress = 0.6f;

    public const float PhaseSeconds = 100f;

    private const float DelayedNightPace = 0.08f;

    private const float NightDelayHour = DuskHour - 1.2f;

    private const float NearQuestPersonMetres = 110f;

    private const float ClockJumpHours = 0.1f;

    private const float FastPace = 2f;

    private static readonly string[] PhaseNames =
        ["Break", "Before school", "School begins", "Lessons", "Sport outdoors", "Gym class", "Music", "After school", "Night", "The mission ends"];

    private DayPhase[] _phases = [];
    private float _secondsUntilCheck;
    private float _lastHour;

    // Index of the phase to which the clock was set; -1 for none. During this phase the clock runs at its usual speed.
    private int _chosenIndex = -1;
    private bool _hasToldOfNight;

    private bool _hasRoomPhases;

    public DayPhase Now => PhaseOverride ?? (Index < _phases.Length ? _phases[Index] : DayPhase.BED_TIME);

    public DayPhase? PhaseOverride { get; set; }

    public IReadOnlyList<DayPhase> Phases => _phases;

    public float PhaseProgress => (PassedPhases(SchoolClock.Instance.Hour) % 1f + 1f) % 1f;

    /// <summary>Name of the person or thing to which the player's quest leads; empty for none.</summary>
    public string SoughtPerson { get; private set; } = "";

    public bool IsAnybodySought { get; private set; }

    public bool HasPausedNeeds { get; set; }

    public int Index => (int)PassedPhases(SchoolClock.Instance.Hour);

    public Vector3 MeetingPlace { get; set; }

    public bool IsMeeting => Now is DayPhase.BEFORE_SCHOOL or DayPhase.SCHOOL_STARTS;

    public bool HasLessons => IsLesson(Now);

    /// <summary>The present lesson, or the one for which the early bell has rung; a break if there is none.</summary>
    public DayPhase Lesson =>
        HasLessons ? Now : PhaseOverride is null && PhaseProgress > EarlyBellProgress && _phases.ElementAtOrDefault(Index + 1) is var next && IsLesson(next) ? next : DayPhase.OFF;

    /// <summary>A break if no other lesson follows before the next bedtime.</summary>
    public DayPhase NextLesson => _phases.Skip(Index + 1).TakeWhile(static p => p != DayPhase.BED_TIME).FirstOrDefault(IsLesson);

    public float SecondsLeft => (1f - PhaseProgress) * PhaseSeconds;

    public string BellTime => SchoolClock.Format(SchoolClock.Instance.Hour + ((1f - PhaseProgress) * HoursPerPhase(SchoolClock.Instance.Hour)));

    /// <summary>Factor of the clock's speed. It has no effect in a room.</summary>
    public float Tempo { get; set; } = 1f;

    public bool IsNeededByQuest(string name) => name == SoughtPerson || Appointment.Of(World, name) is not null;

    public bool HasLesson(string name) => HasLessons && !IsNeededByQuest(name);

    public static DayPhase Read(string name) => Enum.TryParse<DayPhase>(name, out var phase) && Enum.IsDefined(phase) ? phase : DayPhase.OFF;

    public static string NameOf(DayPhase phase) => PhaseNames[(int)phase];

    private static bool IsLesson(DayPhase phase) => phase is >= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC;

    protected override void OnWake()
    {
        // The first school day begins in the morning, even if the player comes from another map late in the day.
        if (World.Room is null && SchoolClock.Instance.Hour is < DawnHour or > NoonHour && DialogueManager.Instance.Lua[QuestManager.PeopleMetVariable] is 0.0)
        {
            SchoolClock.Instance.PassTo(SchoolClock.Morning);
        }

        ReadPhases();
        _lastHour = SchoolClock.Instance.Hour;
    }

    protected override void OnFrame(float seconds)
    {
        SetClockPace();
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck <= 0f)
        {
            _secondsUntilCheck = CheckSeconds;
            ReadPhases();

            // The sought person stays the same while the player follows a hint without a named target, such as the way to a lesson.
            if (QuestManager.Instance.Visited is not { Target.Length: 0 })
            {
                // If the present quest is a riddle without a target, the giver of another quest is the sought person.
                string next = QuestManager.Instance.NextStep?.Target is { Length: > 0 } target ? target : QuestManager.Instance.Offers.FirstOrDefault()?.Target ?? "";
                IsAnybodySought = next == QuestHint.Anybody;
                SoughtPerson = IsAnybodySought ? World.First<Wayfinder>()?.Target?.Name ?? "" : next;
            }
        }
    }

    protected override void OnDestroy() => SchoolClock.Instance.SpeedFactor = 1f;

    private void SetClockPace()
    {
        var clock = SchoolClock.Instance;
        if (MathF.Abs(MathF.IEEERemainder(clock.Hour - _lastHour, 24f)) > ClockJumpHours)
        {
            _chosenIndex = Index;
        }

        _lastHour = clock.Hour;
        float usual = _chosenIndex == Index || World.Room is not null ? 1f : HoursPerPhase(clock.Hour) * SchoolClock.SecondsPerHour / PhaseSeconds;
        clock.SpeedFactor = World.Room is null ? usual * Tempo * (IsNightDelayed(clock.Hour) ? DelayedNightPace : 1f) : usual;
        if (!_hasToldOfNight && clock.IsNight && clock.IsRunning && clock.SpeedFactor > FastPace)
        {
            _hasToldOfNight = true;
            World.Interface.Notice("The night passes faster than the day");
        }
    }

    private bool IsNightDelayed(float hour) =>
        hour is > NightDelayHour and < DuskHour && World.First<Wayfinder>() is { RemainingMetres: < NearQuestPersonMetres, Target: { IsDestroyed: false } target } && target.Get<Mind>() is not null;

    private float HoursPerPhase(float hour) =>
        DaylightPhaseCount is var day && (day == 0 || hour is < DawnHour or >= DuskHour) ? (24f - DuskHour + DawnHour) / Math.Max(1, _phases.Length - day)
        : hour < SchoolClock.Morning ? (SchoolClock.Morning - DawnHour) / FirstPhaseShareBeforeMorning
        : (DuskHour - SchoolClock.Morning) / (day - FirstPhaseShareBeforeMorning);

    /// <summary>Bedtimes between other phases, such as naps, belong to the day.</summary>
    private int DaylightPhaseCount =>
        Array.IndexOf(_phases, DayPhase.BED_TIME, Array.FindLastIndex(_phases, static p => p is not (DayPhase.OFF or DayPhase.BED_TIME)) + 1) is >= 0
            and var day ? day : _phases.Length;

    private void ReadPhases()
    {
        if (!_hasRoomPhases)
        {
            _phases = [.. SchoolSetup.Now.Phases];
            _hasRoomPhases = World.Room?.Room?.Properties.ContainsKey(RoomKeys.School) == true;
        }
    }

    private float PassedPhases(float hour)
    {
        int day = DaylightPhaseCount;
        return hour is < DawnHour or >= DuskHour ? day + ((hour - DuskHour + 24f) % 24f / (24f - DuskHour + DawnHour) * (_phases.Length - day))
            : day == 0 ? 0f
            : hour < SchoolClock.Morning ? (hour - DawnHour) / (SchoolClock.Morning - DawnHour) * FirstPhaseShareBeforeMorning
            : FirstPhaseShareBeforeMorning + ((hour - SchoolClock.Morning) / (DuskHour - SchoolClock.Morning) * (day - FirstPhaseShareBeforeMorning));
    }
}
