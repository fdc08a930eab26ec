using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>Tells the player where a lesson is that they can join, shows the way on wish, and rewards who stays until the bell.</summary>
[PartOf(Home.Map)]
public sealed class JoiningLessons : Component
{
    private const string Key = "Lesson";
    private const float LookEvery = 0.5f;

    // Seconds of a lesson from which something is learned.
    private const float Enough = 30f;

    // Who only crosses the sports field hasn't joined anybody.
    private const float Settled = 2f;

    // Seconds until the player's hands do something else.
    private const float Busy = 7f;

    // Classes between which the nearest counts, and how much longer stairs are than they are high.
    private const int Choice = 3;
    private const float Stairs = 6f;

    private Place[] _held = [];
    private DayPhase _phase;
    private Place? _offered;
    private float _untilLook;
    private float _listened;
    private bool _works;
    private bool _comes;

    /// <summary>Whether a class has its lesson there now.</summary>
    public bool IsLesson(Vector3 at) => _held.Any(p => Lessons.IsAt(p, at));

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f || Avatar.Own(World)?.Object is not { } player)
        {
            return;
        }

        _untilLook = LookEvery;
        var phase = World.First<Timetable>() is { HasLessons: true } table ? table.Now : DayPhase.OFF;
        if (phase != _phase)
        {
            End();
            Rest(player);
            _phase = phase;
        }

        _held = phase == DayPhase.OFF ? [] : [.. Lessons.Held(World)];
        if (IsTakingPart(player))
        {
            if (_listened == Settled)
            {
                Begin(player);
            }

            if (player.Get<Sitter>() is { IsSeated: true } && _listened % Busy < LookEvery)
            {
                AttendingLessons.Work(player);
                _works = true;
            }

            _listened += LookEvery;
        }
        else
        {
            Rest(player);
            Offer(player);
        }
    }

    /// <summary>Once for each lesson, to who isn't in the room already.</summary>
    private void Offer(SceneObject player)
    {
        if (IsLesson(player.Transform.Position))
        {
            Withdraw();
            if (_comes && _listened == 0f && QuestManager.Instance.Visited is null)
            {
                // Who has followed the flag isn't sent away by it before they have joined.
                var phase = _phase;
                Lead("", () => phase == _phase && Avatar.Own(World) is { } player && IsLesson(player.Transform.Position));
            }
        }
        else if (_offered is null && _held.Length > 0 && World.Interface.Screen<MapHud>() is { } hud)
        {
            // One of the fullest classes, to which one comes in time.
            _offered = _held.Take(Choice).MinBy(p => Way(player.Transform.Position, p.Transform.Position))!;
            hud.Offer(Key, $"Join the lesson: {TranslationManager.Instance.Say(PlaceNames.Read(_offered.Object.Name))}", ShowWay);
        }
    }

    private static float Way(Vector3 from, Vector3 to) => Vector3.Distance(from, to) + (MathF.Abs(to.Y - from.Y) * Stairs);

    private void Begin(SceneObject player)
    {
        Withdraw();
        World.Interface.Notice("You have joined the lesson. Stay until the bell and you learn something.");
        if (player.Get<Sitter>()?.Seat is { } seat)
        {
            // To the board, and to who stands there.
            World.First<FollowCamera>()?.SwingTo(seat.Transform.WorldAngles.Y);
        }
    }

    /// <summary>Where there are desks one sits down; sport is for who stands.</summary>
    private bool IsTakingPart(SceneObject player) =>
        IsLesson(player.Transform.Position) && (player.Get<Sitter>() is { IsSeated: true } || _held.Any(p => Lessons.IsSport(p) && Lessons.IsAt(p, player.Transform.Position)));

    private void ShowWay()
    {
        if (_offered is { } place)
        {
            _comes = true;
            Lead(place.Object.Name, () => _offered == place && Avatar.Own(World) is { } player && !IsLesson(player.Transform.Position));
            World.Interface.Notice(Lessons.IsSport(place) ? "The flag leads you there. Move along with the others!" : "The flag leads you there. Sit down at any free desk.");
        }
    }

    /// <summary>Until the player takes part.</summary>
    private void Lead(string target, Func<bool> lasts)
    {
        string words = _offered is { } place && Lessons.IsSport(place) ? "Move along with the others!" : "Sit down at any free desk.";
        QuestManager.Instance.Visit(new QuestHint(words, target) { Title = "Lessons" }, () => _listened == 0f && lasts());
    }

    private void Withdraw() => World.Interface.Screen<MapHud>()?.Withdraw(Key);

    /// <summary>The hands are free again.</summary>
    private void Rest(SceneObject player)
    {
        if (_works)
        {
            _works = false;
            player.Get<Animator>()?.Play(PersonController.Free, PersonController.Arms, blend: 0.5f);
        }
    }

    private void End()
    {
        Withdraw();
        if (_listened >= Enough)
        {
            SaveGame.Instance.getExperienceOfLesson();
        }
        else if (_comes || _listened > 0f)
        {
            World.Interface.Notice("The bell! The lesson is over. Come earlier next time and you learn more.");
        }

        (_offered, _listened, _comes) = (null, 0f, false);
    }
}
