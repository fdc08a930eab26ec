/*
 * Compares the timetable with the last check four times a second and rings when a lesson is about
 * to begin or the day moves on by one part. The fields for the last index, the last phase and the
 * last ringing decide whether a change is a real step forward. After a change of part, a routine
 * also announces the new phase.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

/// <summary>The bell in the clock tower, which rings before lessons and between the phases of the school day.</summary>
public sealed class SchoolBell : Component
{
    private const float HearingMetres = 220f;

    private const float CheckSeconds = 0.25f;

    private const float IndoorVolume = 0.5f;

    private const float IndoorMuffling = 0.55f;

    private Voice? _ringing;
    /// <summary>
    /// -1 means that no part has been seen yet, so the first check only takes note of it and stays
    /// silent.
    /// </summary>
    private int _lastIndex = -1;
    private DayPhase _lastPhase;

    // A room's clock may go back a little, and the bell must not ring twice.
    private DayPhase? _rungPhase;
    private double _rungTime;
    private float _secondsUntilCheck;
    private bool _isEarlyBell;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f)
        {
            return;
        }

        // Adjusts a bell that is already ringing, so it becomes muffled when the camera goes
        // indoors.
        if (_ringing is not null)
        {
            (_ringing.Volume, _ringing.Muffled) = Weather.Instance.IsCameraIndoors ? (IndoorVolume, IndoorMuffling) : (1f, 0f);
        }

        _secondsUntilCheck = CheckSeconds;
        if (World.First<Timetable>() is not { } table)
        {
            return;
        }

        bool calls = !table.HasLessons && table.Lesson != DayPhase.OFF;
        // Rings only when the call begins. A change of part at the same check is left to the code
        // below, so that two bells don't sound together.
        if (calls && !_isEarlyBell && table.Index == _lastIndex)
        {
            Ring("school_bell_short");
        }

        _isEarlyBell = calls;
        if (table.Index != _lastIndex)
        {
            // A break after the last lesson counts as AFTER_SCHOOL, so several of them in a row
            // ring once. Two equal lessons in a row still ring for each.
            var (before, now) = (_lastPhase, table.Now == DayPhase.OFF && table.NextLesson == DayPhase.OFF ? DayPhase.AFTER_SCHOOL : table.Now);
            _lastPhase = now;
            bool isNew = now != DayPhase.AFTER_SCHOOL || now != before;

            // Only a step of exactly one part rings; jumps and steps back are silent. If the clock
            // goes back and forward again, the same phase stays silent for half its length.
            if (_lastIndex >= 0 && table.Index == _lastIndex + 1 && isNew && table.Now != DayPhase.BED_TIME && (_rungPhase != table.Now || World.Time.Now - _rungTime > Timetable.PhaseSeconds / 2f))
            {
                (_rungPhase, _rungTime) = (table.Now, World.Time.Now);
                Ring(IsStartOrEndOfSchool(table) ? "school_bell" : "school_bell_short");
                StartRoutine(Announce(now));
            }

            _lastIndex = table.Index;
        }
    }

    private void Ring(string sound) =>
        _ringing = World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[sound], range: HearingMetres, group: SoundGroup.Bells);

    /// <summary>
    /// The long bell also rings at the first part after which no lessons remain, this part
    /// included, unless it opens the day.
    /// </summary>
    private static bool IsStartOrEndOfSchool(Timetable table) => table.Now is DayPhase.SCHOOL_STARTS || (!table.HasLessons && table.Index > 0
        && table.Phases.Skip(table.Index).All(static p => p is not (>= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC)));

    private static IEnumerable<Wait> Announce(DayPhase phase)
    {
        // Waits so that the announcement doesn't appear over a conversation.
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive);
        MotionTextManager.Instance.instentiateTextWithMotion2D($"The bell: {TranslationManager.Instance.Translate(Timetable.NameOf(phase))}");
    }
}
