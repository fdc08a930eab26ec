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
    private const float Heard = 220f;

    private const float LookEvery = 0.25f;

    private const float WithinWalls = 0.5f;

    private const float Muffled = 0.55f;

    private Voice? _ringing;
    private int _last = -1;
    private DayPhase _phase;

    // A room's clock may go back a little, and the bell must not ring twice.
    private DayPhase? _rung;
    private double _rungAt;
    private float _untilLook;
    private bool _calls;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        if (_ringing is not null)
        {
            (_ringing.Volume, _ringing.Muffled) = Weather.Instance.IsIndoors ? (WithinWalls, Muffled) : (1f, 0f);
        }

        _untilLook = LookEvery;
        if (World.First<Timetable>() is not { } table)
        {
            return;
        }

        bool calls = !table.HasLessons && table.Lesson != DayPhase.OFF;
        if (calls && !_calls && table.Index == _last)
        {
            Ring("school_bell_short");
        }

        _calls = calls;
        if (table.Index != _last)
        {
            // Breaks after the last lesson count as the time after school.
            var (before, now) = (_phase, table.Now == DayPhase.OFF && table.NextLesson == DayPhase.OFF ? DayPhase.AFTER_SCHOOL : table.Now);
            _phase = now;
            bool isNew = now != DayPhase.AFTER_SCHOOL || now != before;

            // If the clock has skipped a phase, the bell doesn't ring.
            if (_last >= 0 && table.Index == _last + 1 && isNew && table.Now != DayPhase.BED_TIME && (_rung != table.Now || World.Time.Now - _rungAt > Timetable.PhaseTime / 2f))
            {
                (_rung, _rungAt) = (table.Now, World.Time.Now);
                Ring(IsGreat(table) ? "school_bell" : "school_bell_short");
                StartRoutine(Tell(now));
            }

            _last = table.Index;
        }
    }

    private void Ring(string sound) =>
        _ringing = World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[sound], range: Heard, group: SoundGroup.Bells);

    private static bool IsGreat(Timetable table) => table.Now is DayPhase.SCHOOL_STARTS || (!table.HasLessons && table.Index > 0
        && table.Phases.Skip(table.Index).All(static p => p is not (>= DayPhase.CLASS_REGULAR and <= DayPhase.CLASS_MUSIC)));

    /// <summary>Waits for the end of a conversation, since the message would cover the speaker's face.</summary>
    private static IEnumerable<Wait> Tell(DayPhase phase)
    {
        yield return Wait.Until(static () => !DialogueManager.Instance.IsConversationActive);
        MotionTextManager.Instance.instentiateTextWithMotion2D($"The bell: {TranslationManager.Instance.Say(Timetable.NameOf(phase))}");
    }
}
