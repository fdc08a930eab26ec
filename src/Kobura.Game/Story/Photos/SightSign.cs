using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Story.Photos;

/// <summary>Names the thing of which a quest wants a photo, as long as the phone's picture doesn't show it.</summary>
internal sealed class SightSign : Panel
{
    private static readonly Edges Edge = new(24f, 90f, 24f, 150f);

    private const float PhotoGap = 8f;

    private readonly Label _text = new() { Bold = true, Verbatim = true, Wrap = false };

    public SightSign()
    {
        (Name, Role, Anchor, Padding, IsClickThrough) = ("sight", Roles.Hud, Kobura.Engine.Anchor.Center, new Edges(12f, 5f), true);
        Children.Add(new Row { Gap = 8f, Across = Align.Center, Children = { new Icon(QuestHint.Flag, 18f), _text } });
    }

    public void Show(Camera view, Vector3 next, string caption, float metres)
    {
        var size = view.World.Interface.Size;
        var seen = view.ToView(next, size.X / size.Y);
        var off = seen.Z > 0f ? (new Vector2(seen.X, seen.Y) - new Vector2(0.5f)) * size
            : new Vector2(Vector3.Dot(next - view.Transform.Position, view.Transform.Right) < 0f ? -size.X : size.X, 0f);
        var low = new Vector2(Edge.Left, Edge.Top) + ((Area.Size - size) / 2f);
        var high = ((size - Area.Size) / 2f) - new Vector2(Edge.Right, Edge.Bottom);

        // The sign stands on the straight line to the thing, at the edge to which the player has to turn.
        var part = new Vector2(off.X == 0f ? 1f : (off.X < 0f ? low.X : high.X) / off.X, off.Y == 0f ? 1f : (off.Y < 0f ? low.Y : high.Y) / off.Y);
        Shift = off * MathF.Min(1f, MathF.Min(part.X, part.Y));
        if (view.World.Interface.Screen<MapHud>()?.Photo is { } photo && Area.Moved(Shift) is var here && here.Touches(photo))
        {
            Shift += new Vector2(0f, photo.Bottom + PhotoGap - here.Y);
        }

        string arrow = part.X >= 1f && part.Y >= 1f ? "" : part.X < part.Y ? (off.X < 0f ? "← " : "→ ") : off.Y < 0f ? "↑ " : "↓ ";
        _text.Text = $"{arrow}{TranslationManager.Instance.Translate(caption)}  {metres:0} m";
    }
}
