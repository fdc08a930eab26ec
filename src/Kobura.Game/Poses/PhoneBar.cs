/*
 * Shows a gallery button and the number of taken pictures while the map's HUD is in phone mode.
 * Build makes the row once; OnFrame then sets its visibility and count in each frame and listens
 * for the key. Button and key both end in Toggle, so they open the same menu.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

[PartOf(Home.Map, Order = 2)]
[Screen("phone-bar")]
public sealed class PhoneBar : Screen, ICornerCard
{
    private static readonly MenuDoor Gallery = new("photos", "Photos", "camera");

    private readonly Label _count = new("") { Name = "picture-count", Bold = true, Wrap = false, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline };

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>
    /// Null while the bar is hidden, as it covers nothing then.
    /// </summary>
    public Rect? Covered => Root.Visible ? Root.Children[0].Area : null;

    protected override Widget Build() => new Row
    {
        Anchor = Anchor.TopLeft,
        Margin = new Edges(34f, 30f, 0f, 0f),
        Gap = 14f,
        Across = Align.Center,
        Children =
        {
            new Button("", Toggle)
            {
                Name = "gallery",
                Children =
                {
                    new Row
                    {
                        Gap = 10f,
                        Children = { Controls.KeyBadges(World.Input, "Gallery"), new Label("Gallery") { Bold = true, Wrap = false } },
                    },
                },
            },
            _count,
        },
    };

    protected override void OnFrame(float seconds)
    {
        // Without a MapHud the pattern fails too, and the bar hides. This must come before the key
        // is checked below, which counts only while the bar is visible.
        Root.Visible = Interface.Screen<MapHud>() is { Mode: HudMode.Phone };
        // Read from the save game in each frame, so a new or deleted photo changes the number
        // without any event.
        _count.Text = $"Pictures: {SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.Count}";
        if (Root.Visible && World.Input.WasPressed("Gallery"))
        {
            Toggle();
        }
    }

    private void Toggle() => SideMenu.Open(World, Gallery);
}
