/*
 * Lays out the choice between two ways to play as two panels side by side, each with its own
 * button. The buttons are fields, made with the object; Build gives them their actions and then
 * places them through Mode.
 */
using Kobura.Engine;

namespace Kobura.Game.Interface;

public sealed partial class SelectionManager
{
    private readonly Button _qz = new("Play", null, Roles.Primary, "play") { Name = "play-qz" };
    private readonly Button _kx = new("Play", null, Roles.Primary, "play") { Name = "play-kx" };

    protected override Widget Build()
    {
        // The actions are set here because a field initializer can't refer to a method of the
        // instance. Note that _kx leads to OnClick_Play_WM.
        _qz.Clicked = OnClick_Play_QZ;
        _kx.Clicked = OnClick_Play_WM;
        return new Column
        {
            Anchor = Anchor.Center,
            Across = Align.Center,
            Gap = 28f,
            Children =
            {
                new Label("Kobura", Roles.Display),
                new Row
                {
                    Gap = 24f,
                    Children =
                    {
                        Mode("school", "School life", "A school, a town and everybody who lives there. Dress up, explore, meet the girls.", _qz),
                        Mode("people", "Story and rooms", "Follow the story of Miyane Kobura, or meet others in rooms.", _kx),
                    },
                },
            },
        };
    }

    /// <summary>
    /// Both panels have the same fixed size, and the description grows into the free height. That
    /// keeps the two play buttons level at the bottom even though the texts differ in length.
    /// </summary>
    private static Panel Mode(string icon, string title, string text, Button play) => new()
    {
        Width = 372f,
        Height = 300f,
        Children =
        {
            new Column
            {
                Gap = 14f,
                Children =
                {
                    new Icon(icon, 56f) { Anchor = Anchor.Top },
                    new Label(title, Roles.Title) { TextAlign = Align.Center },
                    new Label(text) { TextAlign = Align.Center, Grow = 1f },
                    play,
                },
            },
        },
    };
}
