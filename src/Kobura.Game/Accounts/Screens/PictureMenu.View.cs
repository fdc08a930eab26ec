/*
 * Lays out the picture with its buttons above the list of frames. A tile's tap calls Preview,
 * which then finds the tile to mark by the name that TileName gave it.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Accounts;

public sealed partial class PictureMenu
{
    private readonly FramedAvatar _avatar = new(196f) { Name = "avatar-picture" };
    private readonly Button _take = new("Take a picture", null, Roles.Primary, "camera") { Name = "take" };
    private readonly Button _film = new("Film it", null, Roles.Button, "video") { Name = "film" };
    /// <summary>
    /// Holds both picture buttons, so disabling this one column blocks them together.
    /// </summary>
    private readonly Column _shots = new() { Gap = 8f };
    /// <summary>
    /// A frame of 64 with a padding of 4 on each side takes 72, which fits the cells of 74.
    /// </summary>
    private readonly ScrollList _frames = new() { Name = "frames", RowHeight = 74f, CellWidth = 74f, Gap = 4f, Grow = 1f };
    private readonly Button _use = new() { Name = "use-frame" };

    protected override Widget Content()
    {
        _shots.Children.Add([_take, _film]);
        return new Column
        {
            Gap = 12f,
            Children =
        {
            new Row
            {
                Gap = 18f,
                Children =
                {
                    _avatar,
                    new Column
                    {
                        Gap = 12f,
                        Grow = 1f,
                        Children = { new Label("Others see it beside your name. Tap your avatar to make it move.", Roles.Caption) { TextSize = 14f }, _shots, _use },
                    },
                },
            },
            _frames,
        },
        };
    }

    /// <summary>
    /// Preview and FrameTile must both use this, or the selected tile would not be found. Frame 12
    /// becomes "frame-12".
    /// </summary>
    private static string TileName(int frame) => "frame-" + frame.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The lock, the mark and the picture are worked out when the tile is built, so newly won slots
    /// show only after the list is filled again. Frame 0 has a cross in place of a framed picture.
    /// </summary>
    private Button FrameTile(int frame) => new("", () => Preview(frame), Roles.Tile)
    {
        Name = TileName(frame),
        Tip = frame == 0 ? "None" : $"Picture frame {frame}",
        Padding = 4f,
        Selected = frame == _avatar.Frame,
        Children =
        {
            frame == 0 ? new Icon("close", 22f) { Anchor = Anchor.Center } : new FramedAvatar(64f) { Picture = _avatar.Picture, Frame = frame, Anchor = Anchor.Center },
            IsLocked(frame) ? new Icon("lock", 16f) { Anchor = Anchor.BottomRight } : null,
        },
    };
}
