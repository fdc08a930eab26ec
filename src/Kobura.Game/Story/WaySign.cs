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
    private const float NamedTargetMetres = 2.5f;

    private const float TargetMetres = 0.8f;

    private const float GlideSeconds = 0.25f;

    private const float SignGap = 6f;

    // Metres from the start of a person's head up to the sign's lower edge.
    private const float Hair = 0.3f;

    internal const float SignHeightMetres = 1.9f;

    private const float ItemSignHeightMetres = 0.8f;

    private const float CloseCornerMetres = 2.5f;

    // Metres within which two places count as the same.
    private const float Step = 0.2f;

    private const float WallCheckMetres = 6f;

    private static readonly float[] WayShares = [1f, 0.75f, 0.5f, 0.25f];

    // The camera still sees places right behind the player, which would seem to be far ahead.
    private const float BehindMetres = 1f;

    // Room for the clock and menu at the top, and for hints and actions at the bottom.
    private static readonly Edges WindowMargins = new(75f, 110f, 75f, 165f);

    private readonly Icon _icon = new(QuestHint.Flag, 18f);
    private readonly Panel _badge = new() { Role = Roles.Badge, Padding = 5f };
    private readonly Label _metres = new() { Verbatim = true, Wrap = false, Bold = true, TextSize = 14f };
    private readonly Label _up = new("Go up") { Wrap = false, Bold = true, TextSize = 14f };
    private readonly Label _down = new("Go down") { Wrap = false, Bold = true, TextSize = 14f };
    private Vector3? _signPlace;

    public WaySign()
    {
        (Name, Anchor, Across, Visible, IsClickThrough) = ("way", Kobura.Engine.Anchor.Center, Align.Center, false, true);
        _badge.Children.Add(_icon);
        Children.Add(_badge);
        Children.Add(new Panel { Role = Roles.Hud, Padding = new Edges(8f, 1f), Children = { new Row { Gap = 7f, Children = { _metres, _up, _down } } } });
    }

    public void Show(Wayfinder way, Camera? view, float seconds)
    {
        bool isNamed = view?.Object.Get<DialogueReader>()?.Target == way.Target;
        float near = isNamed ? NamedTargetMetres : TargetMetres;
        Visible = way.Target is { IsDestroyed: false } && way.RemainingMetres > near && view is not null;
        if (!Visible)
        {
            _signPlace = null;
            return;
        }

        var screens = view!.World.Interface;
        bool isOver = IsAtVisiblePerson(way, view);
        var next = isOver ? Person.HeadPosition(way.Target!) + (Vector3.UnitY * Hair)
            : Place(way, Avatar.Own(view.World)?.Transform.Position ?? way.Next);
        next = BeforeWalls(next, view);
        _signPlace = Vector3.Lerp(_signPlace ?? next, next, 1f - MathF.Exp(-seconds / GlideSeconds));
        var size = screens.Size;
        var seen = view.ToView(_signPlace.Value, size.X / size.Y);
        var at = (new Vector2(seen.X, seen.Y) * size) - new Vector2(0f, isOver ? Area.Height / 2f : 0f);
        var eye = view.Transform;
        var ahead = (_signPlace.Value - (Avatar.Own(view.World)?.Transform.Position ?? eye.Position)) with { Y = 0f };
        bool isBehind = seen.Z <= 0f || (Vector3.Dot(ahead, eye.Forward) < -BehindMetres && !isOver);
        at = isBehind ? new Vector2(Vector3.Dot(ahead, eye.Right) < 0f ? 0f : size.X, size.Y / 2f) : at;
        var (left, right) = (at.X < WindowMargins.Left ? "← " : "", at.X > size.X - WindowMargins.Right ? " →" : "");

        float side = MathF.Max(WindowMargins.Left, (Area.Width / 2f) + SignGap);
        at = Vector2.Clamp(at, new Vector2(side, WindowMargins.Top), size - new Vector2(side, WindowMargins.Bottom));
        float highest = WindowMargins.Top;
        var cards = ICornerCard.CoveredCorner(screens);
        if (at.X < cards.Right + side)
        {
            at.Y = MathF.Max(at.Y, cards.Bottom + WindowMargins.Left);
        }
        else if ((screens.Screen<MissionPlay>()?.CoveredArea ?? screens.Screen<MapHud>()?.BelowCorner.Area) is { } corner && at.X > corner.X - side)
        {
            highest = MathF.Max(highest, corner.Bottom + WindowMargins.Right);
            at.Y = MathF.Max(at.Y, highest);
        }

        // A long list of buttons leaves no room above it.
        if ((screens.Screen<InvitationCard>()?.Covered ?? screens.Screen<ActionBar>()?.CoveredArea) is { Height: > 0f } buttons && at.X > buttons.X - side)
        {
            float above = buttons.Y - WindowMargins.Right;
            at = above < highest ? at with { X = buttons.X - side } : at with { Y = MathF.Min(at.Y, above) };
        }

        Shift = at - (size / 2f);
        Opacity = 1f;
        if (screens.Screen<PromptLabel>()?.Covered is { } label && label.Touches(Area.Moved(Shift)))
        {
            Opacity = isNamed ? 0f : 1f;
            RiseOver(label);
        }

        foreach (var name in (screens.Screen<PlayerNames>()?.Covered ?? []).Where(static n => n.Y > WindowMargins.Top).OrderByDescending(static n => n.Y))
        {
            RiseOver(name);
        }

        if (screens.Screen<GameStatus>()?.Covered is { } plate && plate.Touches(Area.Moved(Shift)))
        {
            Shift += new Vector2(0f, plate.Bottom + SignGap - Area.Moved(Shift).Y);
        }

        (_icon.Shape, _badge.Role) = (way.Icon, way.Icon == QuestHint.Flag ? Roles.Badge : GameTheme.GameTargetBadgeRole);
        (_up.Visible, _down.Visible) = (way.Climb > 0, way.Climb < 0);
        _metres.Text = $"{left}{way.RemainingMetres:0} m{right}";
    }

    public void RiseOver(Rect taken)
    {
        if (taken.Touches(Area.Moved(Shift)))
        {
            Shift += new Vector2(0f, taken.Y - Area.Moved(Shift).Bottom - SignGap);
        }
    }

    private static bool IsAtVisiblePerson(Wayfinder way, Camera view) => way.Target!.Get<Person>() is not null
        && Vector3.Distance(way.Next, way.Target.Transform.Position) < CloseCornerMetres && view.Object.Get<ClearView>()?.Hides(way.Target) != true;

    /// <summary>Moves the sign toward the player if a wall hides its place, as it would seem to hang on that wall.</summary>
    private static Vector3 BeforeWalls(Vector3 at, Camera view)
    {
        var over = (Avatar.Own(view.World)?.Transform.Position ?? at) + (Vector3.UnitY * SignHeightMetres);
        return Vector3.Distance(over, at) > WallCheckMetres ? at
            : WayShares.Select(part => Vector3.Lerp(over, at, part)).FirstOrDefault(p => view.World.IsInSight(view.Transform.Position, p), at);
    }

    private static Vector3 Place(Wayfinder way, Vector3 player)
    {
        if (Vector3.Distance(way.Next, way.Target!.Transform.Position) > Step)
        {
            return Ahead(way, player) + (Vector3.UnitY * SignHeightMetres);
        }

        return way.Next + (Vector3.UnitY * (way.Target.Tag is Tag.KEY_ITEM or Tag.INFORMATION_ITEM ? ItemSignHeightMetres : SignHeightMetres));
    }

    /// <summary>A sign over a corner right beside the player would hang over their own head, so it moves on along the way.</summary>
    private static Vector3 Ahead(Wayfinder way, Vector3 player)
    {
        var step = (way.Next - player) with { Y = 0f };
        float length = step.Length();
        if (length >= CloseCornerMetres || way.RemainingMetres <= CloseCornerMetres)
        {
            return way.Next;
        }

        var on = way.After is { } after && (after - way.Next) with { Y = 0f } is var further && further.Length() > Step ? further : step;
        return on.Length() > Step ? way.Next + (Vector3.Normalize(on) * (CloseCornerMetres - length)) : way.Next;
    }
}
