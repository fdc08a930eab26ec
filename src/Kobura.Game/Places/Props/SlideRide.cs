/*
 * Lets a person ride down a slide by moving the seat they sit on. AddTo creates two prompt ends
 * and the seat, and OnStart finds that seat again. The prompt puts the player's Sitter on it,
 * after which OnFrame runs the ride by the time seated: a wait at the top, the way down, then
 * standing up. An empty seat rests at the bottom.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;

namespace Kobura.Game.Places;

public sealed class SlideRide : Component
{
    private const string Tag = "Slide";

    private const float SecondsAtTop = 0.9f, SecondsDown = 1.3f;

    private static readonly Vector3 SeatAtTop = new(0f, 1.15f, 0.32f), SeatAtBottom = new(0f, 0.17f, 1.95f);

    // This point lies outside the slide, whose parts would otherwise hide it. A hidden point has no prompt.
    private static readonly Vector3 BeforeLadder = new(0f, 0f, -1.35f);

    /// <summary>
    /// The direction from the top seat to the bottom one, so the rider leans along the chute.
    /// </summary>
    private static readonly Quaternion Slope = Angles.Look(SeatAtBottom - SeatAtTop);

    /// <summary>
    /// Both ends carry the tag, but only the one nearer to the player returns a text, so one slide
    /// does not offer two prompts. The pattern also fails while _seat is still null, before
    /// OnStart.
    /// </summary>
    [Listed]
    private static readonly Prompt Ride = new(
        Tag, static (_, end) => end.GetAbove<SlideRide>() is { _seat.IsFree: true } slide && slide.NearerEnd == end ? "Slide down" : "",
        static (_, end) => Avatar.Own(end.World)?.Object.Get<Sitter>()?.StayOn(end.GetAbove<SlideRide>()!._seat))
    {
        RangeMetres = 2.7f, MiddleHeightMetres = 0.7f,
    };

    private readonly SceneObject[] _ends = new SceneObject[2];
    private Seat _seat = null!;
    private float _secondsSeated;

    /// <summary>
    /// The share of the way down in the frame before; comparing it with the new share finds the
    /// moments of leaving the top and of arriving.
    /// </summary>
    private float _slideShare;

    private SceneObject? NearerEnd => Avatar.Own(World) is { } player ? _ends.MinBy(e => Vector3.Distance(e.Transform.Position, player.Transform.Position)) : null;

    /// <summary>The object must have the position and direction of the slide.</summary>
    internal static void AddTo(SceneObject it)
    {
        var slide = it.Add<SlideRide>();

        (slide._ends[0], slide._ends[1]) = (it.AddChild("Chute", new Vector3(0f, 0f, SeatAtBottom.Z / 2f)), it.AddChild("Ladder", BeforeLadder));
        Array.ForEach(slide._ends, static e => e.Tag = Tag);
        it.AddChild("Seat", SeatAtBottom).Add(new Seat { IsSaddle = true });
    }

    protected override void OnStart() => _seat = Object.GetBelow<Seat>()!;

    protected override void OnFrame(float seconds)
    {
        if (_seat.Sitter is not { } who)
        {
            // Runs once after the rider leaves, even halfway down, and makes the seat and both
            // counters ready for the next ride.
            if (_secondsSeated > 0f)
            {
                (_secondsSeated, _slideShare) = (0f, 0f);
                MoveSeat(1f);
            }

            return;
        }

        _secondsSeated += seconds;
        // Stays 0 for the first 0.9 s, then rises to 1 at 2.2 s; 1.55 s gives 0.5.
        float part = Math.Clamp((_secondsSeated - SecondsAtTop) / SecondsDown, 0f, 1f);
        if (part > 0f && _slideShare == 0f)
        {
            AudioManagerArchive.Instance.PlayAt("Whoosh1", _seat.Transform.Position);
        }
        else if (part == 1f && _slideShare < 1f)
        {
            who.Get<Sitter>()?.StandUp();
        }

        _slideShare = part;
        // Squaring makes the ride speed up: after half the time down, the seat has covered a
        // quarter of the way.
        MoveSeat(part * part);
    }

    private void MoveSeat(float down)
    {
        _seat.Transform.LocalPosition = Vector3.Lerp(SeatAtTop, SeatAtBottom, down);
        _seat.Transform.LocalRotation = down < 1f ? Slope : Quaternion.Identity;
    }
}
