using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Story;

/// <summary>A mark over the next part of the way. If that is out of view, an arrow at the side of the window shows where to turn.</summary>
internal sealed class WaySign : Column
{
    /// <summary>Metres to the target at which the sign disappears while the prompt names the target.</summary>
    private const float Arrived = 2.5f;

    /// <summary>Metres to the target at which the sign disappears otherwise.</summary>
    private const float There = 0.8f;

    /// <summary>Seconds in which the sign covers two thirds of the way to a new place.</summary>
    private const float Gliding = 0.25f;

    /// <summary>Gap between the sign and anything beside it, in units of the interface.</summary>
    private const float Apart = 6f;

    /// <summary>Metres from the middle of a person's head up to the sign's lower edge.</summary>
    private const float Hair = 0.3f;

    /// <summary>Metres from the ground up to the sign's middle.</summary>
    internal const float OverPlace = 1.9f;

    // Metres from a small thing up to the sign's middle. A higher sign would be too far from the thing.
    private const float OverThing = 0.8f;

    // Metres within which a corner is beside the player.
    private const float Beside = 2.5f;

    // Metres within which the player stands on a corner.
    private const float Step = 0.2f;

    /// <summary>Metres from the player to the sign's place up to which no wall may hide the sign.</summary>
    private const float Indoors = 6f;

    /// <summary>Parts of the way from the player to the sign's place. If a wall hides the sign at one, the next is tried.</summary>
    private static readonly float[] Nearer = [1f, 0.75f, 0.5f, 0.25f];

    // Metres behind the player from which a place counts as behind. In the picture it would seem to be far ahead.
    private const float AtBack = 1f;

    // Margins of the window in units of the interface: the clock and menu at the top, hints and actions at the bottom.
    private static readonly Edges Edge = new(75f, 110f, 75f, 165f);

    private readonly Icon _icon = new(QuestHint.Flag, 18f);
    private readonly Panel _badge = new() { Role = Roles.Badge, Padding = 5f };
    private readonly Label _metres = new() { Verbatim = true, Wrap = false, Bold = true, TextSize = 14f };
    private readonly Label _up = new("Go up") { Wrap = false, Bold = true, TextSize = 14f };
    private readonly Label _down = new("Go down") { Wrap = false, Bold = true, TextSize = 14f };
    private Vector3? _aim;

    public WaySign()
    {
        (Name, Anchor, Across, Visible, IsPicture) = ("way", Kobura.Engine.Anchor.Center, Align.Center, false, true);
        _badge.Children.Add(_icon);
        Children.Add(_badge);
        Children.Add(new Panel { Role = Roles.Hud, Padding = new Edges(8f, 1f), Children = { new Row { Gap = 7f, Children = { _metres, _up, _down } } } });
    }

    /// <param name="view">The player's camera; null for none.</param>
    /// <param name="seconds">Seconds since the last call.</param>
    public void Show(Wayfinder way, Camera? view, float seconds)
    {
        // The sign disappears earlier when the prompt already names the target.
        bool isNamed = view?.Object.Get<DialogueReader>()?.Target == way.Target;
        float near = isNamed ? Arrived : There;
        Visible = way.Target is { IsDestroyed: false } && way.Metres > near && view is not null;
        if (!Visible)
        {
            _aim = null;
            return;
        }

        var screens = view!.World.Interface;
        bool isOver = IsSeen(way, view);
        var next = isOver ? Person.HeadOf(way.Target!) + (Vector3.UnitY * Hair)
            : Place(way, Avatar.Own(view.World)?.Transform.Position ?? way.Next);
        next = BeforeWalls(next, view);
        _aim = Vector3.Lerp(_aim ?? next, next, 1f - MathF.Exp(-seconds / Gliding));
        var size = screens.Size;
        var seen = view.ToView(_aim.Value, size.X / size.Y);
        var at = (new Vector2(seen.X, seen.Y) * size) - new Vector2(0f, isOver ? Area.Height / 2f : 0f);
        var eye = view.Transform;
        var ahead = (_aim.Value - (Avatar.Own(view.World)?.Transform.Position ?? eye.Position)) with { Y = 0f };
        bool isBehind = seen.Z <= 0f || (Vector3.Dot(ahead, eye.Forward) < -AtBack && !isOver);
        at = isBehind ? new Vector2(Vector3.Dot(ahead, eye.Right) < 0f ? 0f : size.X, size.Y / 2f) : at;
        var (left, right) = (at.X < Edge.Left ? "← " : "", at.X > size.X - Edge.Right ? " →" : "");

        // With a word beside the metres, the sign is wider than the margin.
        float side = MathF.Max(Edge.Left, (Area.Width / 2f) + Apart);
        at = Vector2.Clamp(at, new Vector2(side, Edge.Top), size - new Vector2(side, Edge.Bottom));
        float highest = Edge.Top;
        var cards = ICornerCard.Corner(screens);
        if (at.X < cards.Right + side)
        {
            at.Y = MathF.Max(at.Y, cards.Bottom + Edge.Left);
        }
        else if ((screens.Screen<MissionPlay>()?.Card ?? screens.Screen<MapHud>()?.BelowCorner.Area) is { } corner && at.X > corner.X - side)
        {
            highest = MathF.Max(highest, corner.Bottom + Edge.Right);
            at.Y = MathF.Max(at.Y, highest);
        }

        // While the player rides or does something with others, there are more buttons than usual, and an invitation may lie over them. A long list
        // leaves no room above it.
        if ((screens.Screen<InvitationCard>()?.Covered ?? screens.Screen<ActionBar>()?.Covered) is { Height: > 0f } buttons && at.X > buttons.X - side)
        {
            float above = buttons.Y - Edge.Right;
            at = above < highest ? at with { X = buttons.X - side } : at with { Y = MathF.Min(at.Y, above) };
        }

        Shift = at - (size / 2f);
        Opacity = 1f;
        if (screens.Screen<PromptLabel>()?.Covered is { } label && label.Touches(Area.Moved(Shift)))
        {
            // A target that the label names needs no sign. For another one the sign stays above the label.
            Opacity = isNamed ? 0f : 1f;
            RiseOver(label);
        }

        foreach (var name in (screens.Screen<PlayerNames>()?.Covered ?? []).Where(static n => n.Y > Edge.Top).OrderByDescending(static n => n.Y))
        {
            RiseOver(name);
        }

        if (screens.Screen<GameStatus>()?.Covered is { } plate && plate.Touches(Area.Moved(Shift)))
        {
            Shift += new Vector2(0f, plate.Bottom + Apart - Area.Moved(Shift).Y);
        }

        (_icon.Shape, _badge.Role) = (way.Icon, way.Icon == QuestHint.Flag ? Roles.Badge : GameTheme.PlayBadge);
        (_up.Visible, _down.Visible) = (way.Climb > 0, way.Climb < 0);
        _metres.Text = $"{left}{way.Metres:0} m{right}";
    }

    /// <summary>Moves the sign up until it no longer covers an area.</summary>
    public void RiseOver(Rect taken)
    {
        if (taken.Touches(Area.Moved(Shift)))
        {
            Shift += new Vector2(0f, taken.Y - Area.Moved(Shift).Bottom - Apart);
        }
    }

    /// <summary>Whether the way ends at a visible person. Then the sign stands over that person's head.</summary>
    private static bool IsSeen(Wayfinder way, Camera view) => way.Target!.Get<Person>() is not null
        && Vector3.Distance(way.Next, way.Target.Transform.Position) < Beside && view.Object.Get<ClearView>()?.Hides(way.Target) != true;

    /// <summary>Moves the sign nearer to the player until no wall hides its place. Otherwise the sign would seem to hang on the wall.</summary>
    private static Vector3 BeforeWalls(Vector3 at, Camera view)
    {
        var over = (Avatar.Own(view.World)?.Transform.Position ?? at) + (Vector3.UnitY * OverPlace);
        return Vector3.Distance(over, at) > Indoors ? at
            : Nearer.Select(part => Vector3.Lerp(over, at, part)).FirstOrDefault(p => view.World.IsInSight(view.Transform.Position, p), at);
    }

    /// <summary>The place of the sign: over the target if the way ends there, otherwise over the way ahead.</summary>
    private static Vector3 Place(Wayfinder way, Vector3 player)
    {
        if (Vector3.Distance(way.Next, way.Target!.Transform.Position) > Step)
        {
            return Ahead(way, player) + (Vector3.UnitY * OverPlace);
        }

        return way.Next + (Vector3.UnitY * (way.Target.Tag is Tag.KEY_ITEM or Tag.INFORMATION_ITEM ? OverThing : OverPlace));
    }

    /// <summary>
    /// The place of the sign over the way ahead. For a corner right beside the player it would be over
    /// the player's own head, or on the wall behind an obstacle. Then it shows the way past the corner.
    /// </summary>
    private static Vector3 Ahead(Wayfinder way, Vector3 player)
    {
        var step = (way.Next - player) with { Y = 0f };
        float length = step.Length();
        if (length >= Beside || way.Metres <= Beside)
        {
            return way.Next;
        }

        var on = way.After is { } after && (after - way.Next) with { Y = 0f } is var further && further.Length() > Step ? further : step;
        return on.Length() > Step ? way.Next + (Vector3.Normalize(on) * (Beside - length)) : way.Next;
    }
}
