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
    private const string Key = "Lesson", AnyDesk = "Sit down at any free desk.";

    private const float LookEvery = 0.5f;

    private const float LeastSeconds = 30f;

    private const float Shortest = 60f;

    private const float Waiting = 3f;

    // Crossing the sports field doesn't count as taking part.
    private const float Settled = 2f;

    private const float Busy = 7f;

    private const float MostWait = 150f;

    private const float UntilAsked = 9f;

    private const float Between = 20f;

    private const int Choice = 3;

    private const float Stairs = 6f;

    private const float Together = 28f;

    private readonly HashSet<Conversation> _asked = [];
    private Place[] _held = [];
    private DayPhase _phase;
    private Place? _offered;

    private SceneObject? _teacher;
    private QuestHint? _way;

    private QuestHint? _reminder;
    private Vector3 _at;
    private float _untilLook, _untilAsked, _waited;

    private float _here, _listened;
    private int _answers;
    private bool _works, _takesPart, _isCalledBack, _hasChosen, _hasTurnedAway;
    private string _proposed = "";
    private double _proposedUntil;

    /// <summary>Also true if the lesson begins soon.</summary>
    public bool IsLesson(Vector3 at) => _held.Any(p => Lessons.IsAt(p, at));

    public bool IsTakingPart => _takesPart && _phase != DayPhase.OFF && World.First<Timetable>()?.HasLessons == true;

    /// <summary>The place of the lesson to which the player is called, or in which they take part; null for none.</summary>
    internal Place? Offered => _offered;

    /// <summary>Counts a correct answer or a proposal by the player.</summary>
    public void Praise() => _answers++;

    internal string? Proposed => World.Time.Now < _proposedUntil ? _proposed : null;

    public void Propose(string movement) => (_proposed, _proposedUntil) = (movement, World.Time.Now + Together);

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || Avatar.Own(World)?.Object is not { } player || World.First<Timetable>() is not { } table)
        {
            return;
        }

        _untilLook = LookEvery;
        if (table.Lesson != _phase)
        {
            End(table);
            Rest(player);
            _phase = table.Lesson;
        }

        _held = _phase == DayPhase.OFF ? [] : [.. Lessons.Held(World, _phase)];
        if (_offered is { } place && _held.Length > 0 && !_held.Contains(place))
        {
            FollowClass(player);
        }

        // A player who returns to the quests may stay in the room and isn't called to the lesson again.
        bool tookPart = _takesPart;
        _hasTurnedAway |= tookPart && _reminder is not null && QuestManager.Instance.Visited != _reminder;
        bool plays = World.First<GameField>()?.Round is not null;
        _takesPart = !plays && TakesPart(player);
        if (tookPart && !_takesPart && !plays && !_hasTurnedAway && table.HasLessons && _held.Any(p => !Lessons.IsSport(p) && Lessons.IsAt(p, player.Transform.Position)))
        {
            World.Interface.Notice(AnyDesk);
        }

        if (_takesPart)
        {
            Withdraw();
            TakePart(player, table);
        }
        else
        {
            Rest(player);
            if (plays)
            {
                PutOff();
            }
            else
            {
                Offer(player);
            }

            Wait(table);
        }

        _at = player.Transform.Position;
    }

    protected override void OnDestroy() => World.First<Timetable>()?.Tempo = 1f;

    private void PutOff()
    {
        Withdraw();
        _offered = _way is null && _here == 0f ? null : _offered;
    }

    /// <summary>Calls the player once for each lesson, and once more after leaving early.</summary>
    private void Offer(SceneObject player)
    {
        if (_way is not null && QuestManager.Instance.Visited == _way && _way.Thing?.Get<Seat>() is { IsFree: false })
        {
            Lead();
        }
        else if (_way is null && IsLesson(player.Transform.Position))
        {
            Withdraw();
        }
        else if ((_offered is null ? _held.Length > 0 : _here > Settled && !_isCalledBack && !_hasTurnedAway)
            && World.Interface.Screen<MapHud>() is { } hud)
        {
            _isCalledBack = _offered is not null;
            _offered ??= Choose(player);
            _here = 0f;
            hud.Offer(Key, $"Join the lesson: {TranslationManager.Instance.Say(PlaceNames.Read(_offered.Object.Name))}", ShowWay);
        }
    }

    private Place Choose(SceneObject player) => _held.Take(Choice).MinBy(p => Way(player.Transform.Position, p.Transform.Position))!;

    /// <summary>The weather can make a class move to another place.</summary>
    private void FollowClass(SceneObject player)
    {
        bool isOnTheWay = _way is not null && QuestManager.Instance.Visited == _way;
        Withdraw();
        (_offered, _way, _here) = (isOnTheWay ? Choose(player) : null, null, 0f);
        if (isOnTheWay)
        {
            Lead();
            World.Interface.Notice($"The lesson has moved to another place: {TranslationManager.Instance.Say(PlaceNames.Read(_offered!.Object.Name))}");
        }
    }

    private static float Way(Vector3 from, Vector3 to) => Vector3.Distance(from, to) + (MathF.Abs(to.Y - from.Y) * Stairs);

    private void Wait(Timetable table)
    {
        bool comes = table.HasLessons && _way is not null && QuestManager.Instance.Visited == _way && _waited < MostWait;
        table.Tempo = comes ? 0f : 1f;
        _waited += comes ? LookEvery : 0f;
    }

    private bool TakesPart(SceneObject player) =>
        IsLesson(player.Transform.Position) && (player.Get<Sitter>() is { IsSeated: true } || _held.Any(p => Lessons.IsSport(p) && Lessons.IsAt(p, player.Transform.Position)));

    private void TakePart(SceneObject player, Timetable table)
    {
        if (!table.HasLessons)
        {
            if (_way is not null)
            {
                _way = null;
                table.Tempo = Waiting;
                Remind($"The lesson begins at {table.Bell}.");
                LookAhead(player);
            }

            return;
        }

        if (_here == 0f)
        {
            table.Tempo = 1f;
        }
        else if (_here == Settled)
        {
            Begin(player, table);
        }

        if (player.Get<Sitter>() is { IsSeated: true })
        {
            if (_listened % Busy < LookEvery)
            {
                AttendingLessons.Work(player);
                _works = true;
            }
        }
        else if (_here > Settled && Vector3.Distance(player.Transform.Position, _at) < 0.1f)
        {
            _works |= AttendingLessons.MoveInTime(player, LookEvery);
        }

        _here += LookEvery;
        _listened += LookEvery;

        _untilAsked -= DialogueManager.Instance.IsConversationActive ? 0f : LookEvery;
        if (_here > Settled && _untilAsked <= 0f && !FastTime.IsOn(World)
            && World.Interface.Screens.All(static s => s.Kind == ScreenKind.Hud) && World.Interface.Screen<MapHud>()?.IsWhole != false)
        {
            Ask(player);
        }
    }

    private void Begin(SceneObject player, Timetable table)
    {
        (_way, _teacher, _untilAsked, _offered) = (null, null, UntilAsked, _held.First(p => Lessons.IsAt(p, player.Transform.Position)));
        table.Tempo = MathF.Min(1f, table.Left / Shortest);
        if (_hasTurnedAway)
        {
            return;
        }

        if (!IsPassing(_offered))
        {
            Remind($"Stay until the bell at {table.Bell}.");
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

    /// <summary>Whether the player has declined the lesson, or may only cross the place of sport during a quest.</summary>
    private bool IsPassing(Place lesson) => _hasTurnedAway || (!_hasChosen && Lessons.IsSport(lesson) && QuestManager.Instance.Next is not null);

    private void LookAhead(SceneObject player)
    {
        if (player.Get<Sitter>()?.Seat is { } seat)
        {
            World.First<FollowCamera>()?.SwingTo(seat.Transform.WorldAngles.Y);
        }
    }

    /// <summary>Shows a text instead of the quests while the player takes part.</summary>
    private void Remind(string text)
    {
        var reminder = _reminder = new QuestHint(text, "") { Title = "Lessons" };
        QuestManager.Instance.Visit(reminder, () => !IsDestroyed && reminder == _reminder && _takesPart);
    }

    private void Ask(SceneObject player)
    {
        Conversation[] all = [.. Questions().Except(_asked)];
        var room = _held.First(p => Lessons.IsAt(p, player.Transform.Position));
        if (all.Length == 0 || IsPassing(room) || (_teacher is { IsDestroyed: false } ? _teacher : Lessons.TeacherOf(room)) is not { } teacher
            || !HasCome(teacher, room))
        {
            return;
        }

        var next = all[World.Random.Next(all.Length)];
        DialogueSystemConversationStartEndHandler.Instance.setCorectUISystem(teacher.Tag);
        if (DialogueManager.Instance.StartConversation(next, player, teacher))
        {
            _asked.Add(next);
            _teacher = teacher;
        }

        _untilAsked = Between;
    }

    private static bool HasCome(SceneObject? teacher, Place room) =>
        teacher is not null && Acts.IsNear(teacher.Transform.Position, Lessons.FrontOf(room), Lessons.AtFront);

    private IEnumerable<Conversation> Questions()
    {
        string kind = _phase == DayPhase.CLASS_MUSIC ? "Music" : _phase == DayPhase.CLASS_REGULAR ? "Class" : "Sport";
        return DialogueManager.Instance.Conversations.Where(c => c.Title.StartsWith($"Lesson/{kind}", StringComparison.Ordinal));
    }

    private void ShowWay()
    {
        _hasChosen = true;
        if (_offered is { } place)
        {
            Lead();
            World.Interface.Notice(Lessons.IsSport(place) ? "The flag leads you there. Move along with the others!" : "The flag leads you there. Sit down at any free desk.");
        }
    }

    private void Lead()
    {
        var place = _offered!;
        _reminder = null;
        var way = _way = new QuestHint(Lessons.IsSport(place) ? "Move along with the others!" : AnyDesk, "")
        {
            Title = PlaceNames.Read(place.Object.Name),
            Thing = Lessons.GuestSeat(World, place)?.Object ?? place.Object,
        };
        QuestManager.Instance.Visit(way, () => !IsDestroyed && way == _way && _here <= Settled);
    }

    private void Withdraw() => World.Interface.Screen<MapHud>()?.Withdraw(Key);

    private void Rest(SceneObject player)
    {
        if (_works)
        {
            _works = false;
            player.Get<Animator>()?.Play(PersonController.Free, PersonController.Arms, blend: 0.5f);
        }
    }

    private void End(Timetable table)
    {
        Withdraw();
        table.Tempo = 1f;
        if (_listened > 0f && World.Room is null)
        {
            // Time returns to its usual speed, so that the player sees the next events.
            AllStaticMemberVariable.normalizeTime();
        }

        if (Questions().All(_asked.Contains))
        {
            _asked.Clear();
        }

        if (_listened >= LeastSeconds)
        {
            SaveGame.Instance.getExperienceOfLesson(_answers);
            World.Interface.Notice(table.NextLesson is var next && next != DayPhase.OFF
                ? $"The bell! The lesson is over. Still to come today: {TranslationManager.Instance.Say(Timetable.NameOf(next))}"
                : "The bell! That was the last lesson today.");
        }
        else if ((_way is not null && QuestManager.Instance.Visited == _way) || _listened > 0f)
        {
            World.Interface.Notice("The bell! The lesson is over. Come earlier next time and you learn more.");
        }

        (_offered, _way, _reminder, _here, _listened, _waited, _answers) = (null, null, null, 0f, 0f, 0f, 0);
        _isCalledBack = _hasChosen = _hasTurnedAway = false;
    }
}
