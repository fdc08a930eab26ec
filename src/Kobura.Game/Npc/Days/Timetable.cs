using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>
/// What the school does at which hour. The phases up to bed time share the day, the others the night.
/// </summary>
public sealed class Timetable : Component
{
    private const float Dawn = 5.5f;
    private const float Dusk = 19.5f;
    private const float LookEvery = 0.5f;

    private static readonly string[] Names =
        ["Break", "Before school", "School begins", "Lessons", "Sport outdoors", "Gym", "Music", "After school", "Night", "The mission ends"];

    private DayPhase[] _phases = [];
    private float _untilLook;

    public DayPhase Now => Index < _phases.Length ? _phases[Index] : DayPhase.BED_TIME;

    /// <summary>Name of whom the player's quest leads to. They have time, and want nothing meanwhile.</summary>
    public string Sought { get; private set; } = "";

    /// <summary>Nobody's needs grow meanwhile.</summary>
    public bool HasEase { get; set; }

    /// <summary>The number of the phase that it is.</summary>
    public int Index => IndexAt(SchoolClock.Instance.Hour);

    /// <summary>Where students meet before the first lesson.</summary>
    public Vector3 Yard { get; set; }

    /// <summary>They have come and wait for the bell.</summary>
    public bool IsMeeting => Now is DayPhase.BEFORE_SCHOOL or DayPhase.SCHOOL_STARTS;

    public bool HasLessons => Now is >= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC;

    /// <summary>Whether somebody has a lesson now. Whom the player is looking for has time.</summary>
    public bool HasLesson(string name) => HasLessons && name != Sought;

    /// <summary>What a save calls a phase; unknown names are a break.</summary>
    public static DayPhase Read(string name) => Enum.TryParse<DayPhase>(name, out var phase) && Enum.IsDefined(phase) ? phase : DayPhase.OFF;

    /// <summary>What players read for it.</summary>
    public static string NameOf(DayPhase phase) => Names[(int)phase];

    protected override void OnWake() => LookUp();

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook <= 0f)
        {
            _untilLook = LookEvery;
            LookUp();
            Sought = QuestManager.Instance.Next?.Target ?? "";
        }
    }

    /// <summary>The player may have changed the day meanwhile.</summary>
    private void LookUp() => _phases = [.. SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2.Select(Read)];

    private int IndexAt(float hour)
    {
        int day = Array.IndexOf(_phases, DayPhase.BED_TIME);
        day = day < 0 ? _phases.Length : day;
        return hour is >= Dawn and < Dusk
            ? (int)((hour - Dawn) / (Dusk - Dawn) * day)
            : day + (int)((hour - Dusk + 24f) % 24f / (24f - Dusk + Dawn) * (_phases.Length - day));
    }
}
