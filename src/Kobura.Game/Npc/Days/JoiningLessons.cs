/*
 * Checks twice a second which lesson the timetable has and leads the player from an offer over the
 * way there to the visit and the bell. OnFrame first ends the old lesson if the phase has changed,
 * then finds the lesson places and decides whether the player takes part. Control then goes to
 * TakePart, or to Offer and PauseDayForPlayer. The fields _offered, _wayHint, _reminder and
 * _visitSeconds carry the state from check to check until End clears them. The component also
 * changes Timetable.Tempo, which End and OnDestroy set back to 1.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Npc;

/// <summary>Calls the player to lessons, shows the way there and lets the player take part.</summary>
[PartOf(Home.Map)]
public sealed class JoiningLessons : Component
{
    private const string OfferKey = "Lesson", AnyDeskText = "Sit down at any free desk.";

    /// <summary>
    /// Also the step of _visitSeconds, which TakePart compares with SettlingSeconds by ==.
    /// Multiples of 0.5 are exact in a float and reach 2; with a step of 0.3 the sum would pass
    /// from 1.8 to 2.1 and Begin would never run.
    /// </summary>
    private const float CheckSeconds = 0.5f;

    private const float LearningSeconds = 30f;

    private const float LeastLessonSecondsAfterJoining = 60f;

    private const float TempoUntilLesson = 3f;

    // Crossing the sports field doesn't count as taking part.
    private const float SettlingSeconds = 2f;

    private const float HandMovementSeconds = 7f;

    private const float MostDayPauseSeconds = 150f;

    private const float FirstQuestionSeconds = 9f;

    private const float QuestionPauseSeconds = 20f;

    private const int ConsideredLessons = 3;

    private const float DetourPerHeightMetre = 6f;

    private const float ProposalSeconds = 28f;

    private readonly HashSet<Conversation> _askedQuestions = [];
    /// <summary>
    /// The places with the most students come first, as Lessons.LessonPlaces sorts them, and Choose
    /// relies on that.
    /// </summary>
    private Place[] _lessonPlaces = [];
    /// <summary>
    /// The phase to which the state below belongs. It stays behind Timetable.Lesson until OnFrame
    /// has called End.
    /// </summary>
    private DayPhase _phase;
    private Place? _offered;

    private SceneObject? _askingTeacher;
    private QuestHint? _wayHint;

    private QuestHint? _reminder;
    private Vector3 _lastPosition;
    private float _secondsUntilCheck, _secondsUntilQuestion, _waitedSeconds;

    /// <summary>
    /// _visitSeconds starts again when the player is called back or the class moves, whereas
    /// _lessonSeconds adds up until the bell and decides whether the player gets experience.
    /// </summary>
    private float _visitSeconds, _lessonSeconds;
    private int _praiseCount;
    private bool _isMovingHands, _isTakingPart, _isCalledBack, _hasAccepted, _hasDeclined;
    private string _proposedMovement = "";
    private double _proposedUntil;

    /// <summary>Also true if the lesson begins soon.</summary>
    public bool HasLessonAt(Vector3 at) => _lessonPlaces.Any(p => Lessons.IsAt(p, at));

    /// <summary>
    /// Stricter than the field, which is also true while the player sits at a desk and waits for
    /// the lesson to begin.
    /// </summary>
    public bool IsTakingPart => _isTakingPart && _phase != DayPhase.OFF && World.First<Timetable>()?.HasLessons == true;

    /// <summary>The place of the lesson to which the player is called, or in which they take part; null for none.</summary>
    internal Place? Offered => _offered;

    public void Praise() => _praiseCount++;

    internal string? ProposedMovement => World.Time.Now < _proposedUntil ? _proposedMovement : null;

    public void Propose(string movement) => (_proposedMovement, _proposedUntil) = (movement, World.Time.Now + ProposalSeconds);

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        // Without a player or a timetable the timer isn't set again, so the next frame tries once
        // more.
        if (_secondsUntilCheck > 0f || Avatar.Own(World)?.Object is not { } player || World.First<Timetable>() is not { } table)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        if (table.Lesson != _phase)
        {
            // End must still see the old _phase, because Questions chooses by it; only afterwards
            // may the new phase be stored.
            End(table);
            StopMovingHands(player);
            _phase = table.Lesson;
        }

        _lessonPlaces = _phase == DayPhase.OFF ? [] : [.. Lessons.LessonPlaces(World, _phase)];
        if (_offered is { } place && _lessonPlaces.Length > 0 && !_lessonPlaces.Contains(place))
        {
            FollowClass(player);
        }

        // A player who chooses a quest during the lesson isn't called to the lesson again.
        bool tookPart = _isTakingPart;
        // Uses the result of the last check: whoever took part and now visits another hint than
        // the reminder has declined, and that holds until End.
        _hasDeclined |= tookPart && _reminder is not null && QuestManager.Instance.Visited != _reminder;
        bool plays = World.First<GameField>()?.OwnRound is not null;
        _isTakingPart = !plays && TakesPart(player);
        // Comes once, at the check that finds the player no longer seated but still in the
        // classroom. Somebody who has walked out gets the call from Offer instead.
        if (tookPart && !_isTakingPart && !plays && !_hasDeclined && table.HasLessons && _lessonPlaces.Any(p => !Lessons.IsSport(p) && Lessons.IsAt(p, player.Transform.Position)))
        {
            World.Interface.Notice(AnyDeskText);
        }

        if (_isTakingPart)
        {
            Withdraw();
            TakePart(player, table);
        }
        else
        {
            StopMovingHands(player);
            if (plays)
            {
                PostponeOffer();
            }
            else
            {
                Offer(player);
            }

            PauseDayForPlayer(table);
        }

        // Has to come last, because TakePart compares it with the position at the next check to
        // see whether the player stands still.
        _lastPosition = player.Transform.Position;
    }

    protected override void OnDestroy() => World.First<Timetable>()?.Tempo = 1f;

    private void PostponeOffer()
    {
        Withdraw();
        // An offer that was neither accepted nor used is forgotten, so that Offer makes it afresh
        // after the game. A way or a visit already begun keeps its place.
        _offered = _wayHint is null && _visitSeconds == 0f ? null : _offered;
    }

    /// <summary>Calls the player once for each lesson, and once more if they leave it early.</summary>
    private void Offer(SceneObject player)
    {
        // The seat at the flag is no longer free, so the flag has to move to another one.
        if (_wayHint is not null && QuestManager.Instance.Visited == _wayHint && _wayHint.TargetObject?.Get<Seat>() is { IsFree: false })
        {
            ShowWayToLesson();
        }
        else if (_wayHint is null && HasLessonAt(player.Transform.Position))
        {
            Withdraw();
        }
        else if ((_offered is null ? _lessonPlaces.Length > 0 : _visitSeconds > SettlingSeconds && !_isCalledBack && !_hasDeclined)
            && World.Interface.Screen<MapHud>() is { } hud)
        {
            // Must be read before the next line fills _offered: null means the first call, a place
            // means the one call back.
            _isCalledBack = _offered is not null;
            _offered ??= Choose(player);
            // From zero, a player who comes back passes through the settling time again and
            // reaches Begin a second time.
            _visitSeconds = 0f;
            hud.Offer(OfferKey, $"Join the lesson: {TranslationManager.Instance.Translate(PlaceNames.ReadableName(_offered.Object.Name))}", AcceptOffer);
        }
    }

    /// <summary>
    /// Takes the nearest of the three places with the most students. _lessonPlaces must not be
    /// empty, since MinBy would then give null.
    /// </summary>
    private Place Choose(SceneObject player) => _lessonPlaces.Take(ConsideredLessons).MinBy(p => WalkingMetres(player.Transform.Position, p.Transform.Position))!;

    /// <summary>The weather can make a class move to another place.</summary>
    private void FollowClass(SceneObject player)
    {
        // Somebody on the way gets a new place at once. For others _offered becomes null, so that
        // Offer can call them as if for the first time.
        bool isOnTheWay = _wayHint is not null && QuestManager.Instance.Visited == _wayHint;
        Withdraw();
        (_offered, _wayHint, _visitSeconds) = (isOnTheWay ? Choose(player) : null, null, 0f);
        if (isOnTheWay)
        {
            ShowWayToLesson();
            World.Interface.Notice($"The lesson has moved to another place: {TranslationManager.Instance.Translate(PlaceNames.ReadableName(_offered!.Object.Name))}");
        }
    }

    /// <summary>
    /// Height counts extra because stairs are a detour: a place 4 m away and 3 m higher is 5 m off
    /// in a straight line and counts as 5 + 3 * 6 = 23 m.
    /// </summary>
    private static float WalkingMetres(Vector3 from, Vector3 to) => Vector3.Distance(from, to) + (MathF.Abs(to.Y - from.Y) * DetourPerHeightMetre);

    private void PauseDayForPlayer(Timetable table)
    {
        // The day stands still while the player follows the flag to a lesson that has already
        // begun. _waitedSeconds isn't reset by a new offer, so the pauses of one lesson together
        // last 150 seconds at most.
        bool comes = table.HasLessons && _wayHint is not null && QuestManager.Instance.Visited == _wayHint && _waitedSeconds < MostDayPauseSeconds;
        table.Tempo = comes ? 0f : 1f;
        _waitedSeconds += comes ? CheckSeconds : 0f;
    }

    /// <summary>
    /// In a classroom the player must be seated; at a sports place it is enough to be within the
    /// radius.
    /// </summary>
    private bool TakesPart(SceneObject player) =>
        HasLessonAt(player.Transform.Position) && (player.Get<Sitter>() is { IsSeated: true } || _lessonPlaces.Any(p => Lessons.IsSport(p) && Lessons.IsAt(p, player.Transform.Position)));

    private void TakePart(SceneObject player, Timetable table)
    {
        if (!table.HasLessons)
        {
            // The player followed the flag and is early. Clearing _wayHint makes this run once,
            // and the day goes three times as fast until the first check within the lesson sets
            // the tempo back to 1.
            if (_wayHint is not null)
            {
                _wayHint = null;
                table.Tempo = TempoUntilLesson;
                Remind($"The lesson begins at {table.BellTime}.");
                LookAhead(player);
            }

            return;
        }

        if (_visitSeconds == 0f)
        {
            table.Tempo = 1f;
        }
        else if (_visitSeconds == SettlingSeconds)
        {
            // Reached once in a visit, at the fifth check, when _visitSeconds has gone through 0,
            // 0.5, 1 and 1.5.
            Begin(player, table);
        }

        if (player.Get<Sitter>() is { IsSeated: true })
        {
            // True for one check in every seven seconds: at 7.0 the remainder is 0, at 7.5 it is
            // already 0.5.
            if (_lessonSeconds % HandMovementSeconds < CheckSeconds)
            {
                AttendingLessons.PlayLessonMovement(player);
                _isMovingHands = true;
            }
        }
        else if (_visitSeconds > SettlingSeconds && Vector3.Distance(player.Transform.Position, _lastPosition) < 0.1f)
        {
            // The flag stays set even if a later call returns false, so that StopMovingHands still
            // frees the arms.
            _isMovingHands |= AttendingLessons.MoveInTime(player, CheckSeconds);
        }

        _visitSeconds += CheckSeconds;
        _lessonSeconds += CheckSeconds;

        // The time until the next question stands still during a conversation.
        _secondsUntilQuestion -= DialogueManager.Instance.IsConversationActive ? 0f : CheckSeconds;
        if (_visitSeconds > SettlingSeconds && _secondsUntilQuestion <= 0f && !FastTime.IsOn(World)
            && World.Interface.Screens.All(static s => s.Kind == ScreenKind.Hud) && World.Interface.Screen<MapHud>()?.IsWhole != false)
        {
            Ask(player);
        }
    }

    private void Begin(SceneObject player, Timetable table)
    {
        (_wayHint, _askingTeacher, _secondsUntilQuestion, _offered) = (null, null, FirstQuestionSeconds, _lessonPlaces.First(p => Lessons.IsAt(p, player.Transform.Position)));
        // Slows the day down if little of the lesson is left: with 30 seconds left the tempo is
        // 0.5, so the rest lasts 60 seconds. With 60 or more it stays at 1.
        table.Tempo = MathF.Min(1f, table.SecondsLeft / LeastLessonSecondsAfterJoining);
        if (_hasDeclined)
        {
            return;
        }

        if (!IsPassing(_offered))
        {
            Remind($"Stay until the bell at {table.BellTime}.");
            World.Interface.Notice(Lessons.IsSport(_offered) || HasCome(Lessons.TeacherOf(_offered), _offered)
                ? "You have joined the lesson. Stay until the bell and you learn something."
                : "You are early, the others are on their way. Stay until the bell and you learn something.");
        }

        if (Lessons.IsSport(_offered))
        {
            World.Interface.Notice("Stand still and you move along with the others.");
        }

        LookAhead(player);
    }

    /// <summary>
    /// A player who declined, or who came upon a sports lesson uncalled while a quest still has a
    /// next step, gets neither the reminder nor questions.
    /// </summary>
    private bool IsPassing(Place lesson) => _hasDeclined || (!_hasAccepted && Lessons.IsSport(lesson) && QuestManager.Instance.NextStep is not null);

    private void LookAhead(SceneObject player)
    {
        // Turns the camera the way the seat faces; a standing player keeps their view.
        if (player.Get<Sitter>()?.Seat is { } seat)
        {
            World.First<FollowCamera>()?.SwingTo(seat.Transform.WorldAngles.Y);
        }
    }

    private void Remind(string text)
    {
        var reminder = _reminder = new QuestHint(text, "") { Title = "Lessons" };
        // The condition compares with the field, so an older reminder stops holding as soon as a
        // newer one replaces it, the player leaves or the component goes.
        QuestManager.Instance.Visit(reminder, () => !IsDestroyed && reminder == _reminder && _isTakingPart);
    }

    private void Ask(SceneObject player)
    {
        Conversation[] all = [.. Questions().Except(_askedQuestions)];
        // Finds a place for certain, because TakesPart has just tested the same places with the
        // same position.
        var room = _lessonPlaces.First(p => Lessons.IsAt(p, player.Transform.Position));
        if (all.Length == 0 || IsPassing(room) || (_askingTeacher is { IsDestroyed: false } ? _askingTeacher : Lessons.TeacherOf(room)) is not { } teacher
            || !HasCome(teacher, room))
        {
            // _secondsUntilQuestion isn't set again here, so a teacher who is still on the way is
            // looked for at the next check.
            return;
        }

        var next = all[World.Random.Next(all.Length)];
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(teacher.Tag);
        if (DialogueManager.Instance.StartConversation(next, player, teacher))
        {
            _askedQuestions.Add(next);
            _askingTeacher = teacher;
        }

        // Applies also if the conversation couldn't start, so that attempts stay 20 seconds apart.
        _secondsUntilQuestion = QuestionPauseSeconds;
    }

    private static bool HasCome(SceneObject? teacher, Place room) =>
        teacher is not null && Acts.IsNear(teacher.Transform.Position, Lessons.FrontOf(room), Lessons.TeacherArrivalMetres);

    private IEnumerable<Conversation> Questions()
    {
        // Every phase other than music and regular lessons falls to "Sport", even OFF.
        string kind = _phase == DayPhase.CLASS_MUSIC ? "Music" : _phase == DayPhase.CLASS_REGULAR ? "Class" : "Sport";
        return DialogueManager.Instance.Conversations.Where(c => c.Title.StartsWith($"Lesson/{kind}", StringComparison.Ordinal));
    }

    private void AcceptOffer()
    {
        _hasAccepted = true;
        if (_offered is { } place)
        {
            ShowWayToLesson();
            World.Interface.Notice(Lessons.IsSport(place) ? "The flag leads you there. Move along with the others!" : "The flag leads you there. Sit down at any free desk.");
        }
    }

    private void ShowWayToLesson()
    {
        // Callers must have set _offered. The flag goes to a free seat, or to the place itself for
        // sport or if no seat is free.
        var place = _offered!;
        _reminder = null;
        var way = _wayHint = new QuestHint(Lessons.IsSport(place) ? "Move along with the others!" : AnyDeskText, "")
        {
            Title = PlaceNames.ReadableName(place.Object.Name),
            TargetObject = Lessons.SeatForPlayer(World, place)?.Object ?? place.Object,
        };
        QuestManager.Instance.Visit(way, () => !IsDestroyed && way == _wayHint && _visitSeconds <= SettlingSeconds);
    }

    private void Withdraw() => World.Interface.Screen<MapHud>()?.Withdraw(OfferKey);

    private void StopMovingHands(SceneObject player)
    {
        // The flag limits this to arms that the lesson has moved, and keeps the blend from
        // starting again at every check.
        if (_isMovingHands)
        {
            _isMovingHands = false;
            player.Get<Animator>()?.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.5f);
        }
    }

    private void End(Timetable table)
    {
        Withdraw();
        table.Tempo = 1f;
        if (_lessonSeconds > 0f && World.Room is null)
        {
            AllStaticMemberVariable.normalizeTime();
        }

        // Once all questions of the ended kind have been asked, the whole set is emptied, so those
        // of the other kinds can come again too.
        if (Questions().All(_askedQuestions.Contains))
        {
            _askedQuestions.Clear();
        }

        // Counts all visits to this lesson together, so a short walk outside doesn't cost the
        // experience.
        if (_lessonSeconds >= LearningSeconds)
        {
            SaveGame.Instance.getExperienceOfLesson(_praiseCount);
            World.Interface.Notice(table.NextLesson is var next && next != DayPhase.OFF
                ? $"The bell! The lesson is over. Still to come today: {TranslationManager.Instance.Translate(Timetable.NameOf(next))}"
                : "The bell! That was the last lesson today.");
        }
        else if ((_wayHint is not null && QuestManager.Instance.Visited == _wayHint) || _lessonSeconds > 0f)
        {
            World.Interface.Notice("The bell! The lesson is over. Come earlier next time and you learn more.");
        }

        (_offered, _wayHint, _reminder, _visitSeconds, _lessonSeconds, _waitedSeconds, _praiseCount) = (null, null, null, 0f, 0f, 0f, 0);
        _isCalledBack = _hasAccepted = _hasDeclined = false;
    }
}
