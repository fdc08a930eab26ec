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
    private const float LeastMetresToNamedTarget = 2.5f;

    private const float LeastMetresToTarget = 0.8f;

    private const float GlideSeconds = 0.25f;

    private const float SignGap = 6f;

    // Metres from a person's head bone up to the sign's lower edge.
    private const float Hair = 0.3f;

    internal const float SignHeightMetres = 1.9f;

    private const float ItemSignHeightMetres = 0.8f;

    private const float CloseCornerMetres = 2.5f;

    private const float SamePlaceMetres = 0.2f;

    private const float WallCheckMetres = 6f;

    private static readonly float[] WayShares = [1f, 0.75f, 0.5f, 0.25f];

    // Places this far behind the player count as out of view. The camera still sees them, but the sign would seem to be far ahead.
    private const float BehindMetres = 1f;

    // Room for the clock and menu at the top, and for hints and actions at the bottom.
    private const float TopMargin = 110f, BottomMargin = 165f;

    private const float SideMargin = 75f, CardGap = 75f;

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

    internal Rect Covered => Area.Moved(Shift);

    public void Show(Wayfinder way, Camera? view, float seconds)
    {
        bool isNamed = view?.Object.Get<DialogueReader>()?.Target == way.Target;
        Visible = way.Target is { IsDestroyed: false } && way.RemainingMetres > (isNamed ? LeastMetresToNamedTarget : LeastMetresToTarget) && view is not null;
        if (!Visible)
        {
            _signPlace = null;
            return;
        }

        var player = Avatar.Own(view!.World)?.Transform.Position ?? way.Next;
        bool isOverPerson = IsAtVisiblePerson(way, view);
        var place = BeforeWalls(isOverPerson ? Person.HeadPosition(way.Target!) + (Vector3.UnitY * Hair) : Place(way, player), player, view);
        _signPlace = Vector3.Lerp(_signPlace ?? place, place, 1f - MathF.Exp(-seconds / GlideSeconds));

        var screens = view.World.Interface;
        var at = InWindow(_signPlace.Value, player, view, isOverPerson);
        var (left, right) = (at.X < SideMargin ? "← " : "", at.X > screens.Size.X - SideMargin ? " →" : "");
        _metres.Text = $"{left}{way.RemainingMetres:0} m{right}";
        (_up.Visible, _down.Visible) = (way.Climb > 0, way.Climb < 0);
        (_icon.Shape, _badge.Role) = (way.Icon, way.Icon == QuestHint.Flag ? Roles.Badge : GameTheme.GameTargetBadgeRole);

        Shift = OffCards(at, screens) - (screens.Size / 2f);
        Opacity = 1f;
        if (screens.Screen<PromptLabel>()?.Covered is { } label && label.Touches(Covered))
        {
            Opacity = isNamed ? 0f : 1f;
            RiseOver(label);
        }

        foreach (var name in (screens.Screen<PlayerNames>()?.Covered ?? []).Where(static n => n.Y > TopMargin).OrderByDescending(static n => n.Y))
        {
            RiseOver(name);
        }

        if (screens.Screen<GameStatus>()?.Covered is { } plate && plate.Touches(Covered))
        {
            Shift += new Vector2(0f, plate.Bottom + SignGap - Covered.Y);
        }
    }

    public void RiseOver(Rect taken)
    {
        if (taken.Touches(Covered))
        {
            Shift += new Vector2(0f, taken.Y - Covered.Bottom - SignGap);
        }
    }

    /// <summary>The sign's middle in the window. For a place behind the player, it is at the side to which they have to turn.</summary>
    private Vector2 InWindow(Vector3 place, Vector3 player, Camera view, bool isOverPerson)
    {
        var size = view.World.Interface.Size;
        var (seen, ahead) = (view.ToView(place, size.X / size.Y), (place - player) with { Y = 0f });
        return seen.Z <= 0f || (Vector3.Dot(ahead, view.Transform.Forward) < -BehindMetres && !isOverPerson)
            ? new Vector2(Vector3.Dot(ahead, view.Transform.Right) < 0f ? 0f : size.X, size.Y / 2f)
            : new Vector2(seen.X * size.X, (seen.Y * size.Y) - (isOverPerson ? Area.Height / 2f : 0f));
    }

    /// <summary>The nearest place in the window that is below the cards in the upper corners, and above or beside the buttons.</summary>
    private Vector2 OffCards(Vector2 at, UserInterface screens)
    {
        float side = MathF.Max(SideMargin, (Area.Width / 2f) + SignGap);
        at = Vector2.Clamp(at, new Vector2(side, TopMargin), screens.Size - new Vector2(side, BottomMargin));
        var cards = ICornerCard.CoveredCorner(screens);
        float cardsBottom = at.X < cards.Right + side ? cards.Bottom
            : (screens.Screen<MissionPlay>()?.CoveredArea ?? screens.Screen<MapHud>()?.BelowCorner.Area) is { } corner && at.X > corner.X - side ? corner.Bottom
            : 0f;
        float top = MathF.Max(TopMargin, cardsBottom + CardGap);
        at.Y = MathF.Max(at.Y, top);
        if ((screens.Screen<InvitationCard>()?.Covered ?? screens.Screen<ActionBar>()?.CoveredArea) is not { Height: > 0f } buttons || at.X <= buttons.X - side)
        {
            return at;
        }

        // A long list of buttons leaves no room above it.
        float bottom = buttons.Y - CardGap;
        return bottom < top ? at with { X = buttons.X - side } : at with { Y = MathF.Min(at.Y, bottom) };
    }

    private static bool IsAtVisiblePerson(Wayfinder way, Camera view) => way.Target!.Get<Person>() is not null
        && Vector3.Distance(way.Next, way.Target.Transform.Position) < CloseCornerMetres && view.Object.Get<ClearView>()?.Hides(way.Target) != true;

    /// <summary>Moves the sign toward the player if a wall hides its place. Otherwise the sign would seem to hang on that wall.</summary>
    private static Vector3 BeforeWalls(Vector3 at, Vector3 player, Camera view)
    {
        var over = player + (Vector3.UnitY * SignHeightMetres);
        return Vector3.Distance(over, at) > WallCheckMetres ? at
            : WayShares.Select(part => Vector3.Lerp(over, at, part)).FirstOrDefault(p => view.World.IsInSight(view.Transform.Position, p), at);
    }

    private static Vector3 Place(Wayfinder way, Vector3 player) => Vector3.Distance(way.Next, way.Target!.Transform.Position) > SamePlaceMetres
        ? Ahead(way, player) + (Vector3.UnitY * SignHeightMetres)
        : way.Next + (Vector3.UnitY * (way.Target.Tag is Tag.KEY_ITEM or Tag.INFORMATION_ITEM ? ItemSignHeightMetres : SignHeightMetres));

    /// <summary>A sign over a corner right beside the player would hang over their own head, so it moves on along the way.</summary>
    private static Vector3 Ahead(Wayfinder way, Vector3 player)
    {
        var step = (way.Next - player) with { Y = 0f };
        float length = step.Length();
        if (length >= CloseCornerMetres || way.RemainingMetres <= CloseCornerMetres)
        {
            return way.Next;
        }

        var on = way.After is { } after && (after - way.Next) with { Y = 0f } is var further && further.Length() > SamePlaceMetres ? further : step;
        return on.Length() > SamePlaceMetres ? way.Next + (Vector3.Normalize(on) * (CloseCornerMetres - length)) : way.Next;
    }
}
