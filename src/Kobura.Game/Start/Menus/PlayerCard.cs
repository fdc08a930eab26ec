/*
 * Shows the player's name, sign and numbers on the start menu, with buttons for music and for
 * connecting again. The constructor builds the widgets and their clicks, but the texts stay empty
 * until the owner calls Refresh. Refresh reads the values anew from the save and from static
 * state, so the click handlers change just that state and leave the display to the next frame.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

public sealed class PlayerCard : Panel
{
    // Number of letters times text size.
    private const float NameWidth = 370f, NameWidthWithSign = 320f;

    private readonly Label _name = new("", Roles.Heading) { Name = "player", Verbatim = true, Wrap = false };
    private readonly Icon _sign = new() { Name = "sign", Size = 20f };
    private readonly Button _loyalty = DoorButton("loyalty", Currency.Loyalty.Icon, Currency.Loyalty.Use),
        _runes = DoorButton("runes", "gem", "Runes: you get them for what you do, and they open signs for your name");
    private readonly Button _music = new() { Name = "music", Role = Roles.Quiet, Padding = 8f, Margin = new Edges(0f, 0f, -8f, -4f) };

    private readonly Button _offline = new("Connect again", Reconnect, Roles.Quiet, "refresh")
    {
        Name = "reconnect", Tip = "You play without your server", Padding = new Edges(0f, 6f), TextAlign = Align.Start,
    };

    private readonly List<(CardNumber Kind, Button Shown)> _numbers = [];

    public PlayerCard()
    {
        var numbers = new Row { Gap = 6f, Children = { _loyalty, _runes } };
        // As soon as the edition brings one CardNumber of its own, the buttons for loyalty and
        // runes are hidden. Without any, those two stay.
        foreach (var kind in Doors.All<CardNumber>().Where(static n => n.IsInEdition()))
        {
            var shown = DoorButton(kind.Screen, kind.Icon, kind.Tip);
            // Interface is read at the click, since the card isn't part of a screen yet while its
            // constructor runs.
            shown.Clicked = () => SideMenu.Open(Interface!.World, kind.Door);
            _numbers.Add((kind, shown));
            numbers.Children.Add(shown);
            (_loyalty.Visible, _runes.Visible) = (false, false);
        }

        (Padding, IsSecondary, _music.IsSecondary, _offline.IsSecondary) = (new Edges(18f, 12f, 18f, 8f), true, true, true);
        _music.Clicked = ToggleMusic;
        (_loyalty.Clicked, _runes.Clicked) = (() => Go("loyalty"), () => Go("runes"));
        Children.Add(
            new Column
            {
                Gap = 0f,
                Children =
                {
                    new Row { Gap = 8f, Children = { _sign, _name } }, new Row { Gap = 6f, Children = { numbers, new Widget { Grow = 1f }, _music } }, _offline,
                },
            });
    }

    /// <summary>The owner calls this each frame, since the numbers don't report changes.</summary>
    public void Refresh()
    {
        _name.Text = AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        // Long names shrink instead of wrapping. Without a sign, 18 letters still get size 20, and
        // 30 letters get 370 / 30 = 12.3; with a sign, 30 letters get 320 / 30 = 10.7. The lower
        // limit of 1 prevents a division by zero for an empty name.
        _name.TextSize = MathF.Min(20f, (Runes.SelectedSignIcon.Length > 0 ? NameWidthWithSign : NameWidth) / MathF.Max(1, _name.Text.Length));
        _sign.Shape = Runes.SelectedSignIcon;
        _sign.Visible = _sign.Shape.Length > 0;
        // Value runs every frame for each number, so it has to stay cheap.
        foreach (var (kind, shown) in _numbers)
        {
            shown.Text = kind.Value();
        }

        _loyalty.Text = AllStaticMemberVariable.PLAYER_LOYALTY.ToString("N0", CultureInfo.CurrentCulture);
        _runes.Text = Runes.Total.ToString(CultureInfo.CurrentCulture);
        bool plays = SaveGame.Instance.newJSON.jsonConfig.isBackgroundMusicOnStartScene;
        _music.Icon = plays ? "sound" : "sound-off";
        // Without a signed-in user the button to connect again appears. SelIntro subtracts its
        // height from the room for the entries under the same condition.
        _offline.Visible = AllStaticMemberVariable.basicUser is null;
        _music.Tip = plays ? "Music off" : "Music on";
    }

    /// <summary>
    /// The text stays empty until Refresh fills it; the name comes from the screen, such as
    /// "way-runes".
    /// </summary>
    private static Button DoorButton(string screen, string icon, string tip) =>
        new("", null, Roles.Quiet, icon) { Name = "way-" + screen, Tip = tip, Padding = new Edges(6f, 4f), Margin = new Edges(-6f, 0f, 0f, 0f), MinHeight = 0f, IsSecondary = true };

    private void Go(string screen) => SideMenu.Open(Interface!.World, MenuDoor.FindMoreMenuEntry(screen));

    /// <summary>
    /// Goes through Restart, which forgets the loaded profile and loads the start scene again, so
    /// this card is built anew as well.
    /// </summary>
    private static void Reconnect()
    {
        Restart.Go();
    }

    /// <summary>
    /// Flips the saved setting first and then starts or stops the music to match it. StartMenu
    /// reads the same setting when it is built, so the choice also holds for the next visit.
    /// </summary>
    private static void ToggleMusic()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        config.isBackgroundMusicOnStartScene = !config.isBackgroundMusicOnStartScene;
        SaveGame.Instance.autoSaveReturn();
        if (config.isBackgroundMusicOnStartScene)
        {
            AudioManagerArchive.Instance.playBackgroundMusicStart();
        }
        else
        {
            AudioManagerArchive.Instance.stopBackgroundMusic();
        }
    }
}
