/*
 * Runs the start menu: its buttons, the avatar that can be turned and tapped, the music switch and
 * the way out of the game. OnFrame copies name, points, runes and music state into the widgets
 * each frame, so the other methods change only the state and never redraw. The avatar is reached
 * through MenuAvatar, and where none stands, turning and tapping do nothing visible.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Maps;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>The start menu. Its side menus open at the right; the avatar stands between them.</summary>
[Screen("start-menu")]
public sealed partial class SelIntro : Screen
{
    /// <summary>The part of the window at the left that the menu's entries take.</summary>
    internal const float Width = 312f;

    private const float Goodbye = 0.7f;
    private static readonly string[] Answers = ["wave", "laugh", "cheer", "shy", "surprised"];
    /// <summary>
    /// Sideways way of the pointer, left and right added up, until TapAvatar sets it back to 0.
    /// </summary>
    private float _dragged;

    public void OnClick_Play()
    {
        AudioManagerArchive.Instance.playAudioClick();
        // Play leads to the first journey, so Journey.All may not be empty and its order matters.
        Journey.All[0].Begin();
    }

    public void OnClick_Quit()
    {
        AudioManagerArchive.Instance.playAudioClick();
        Interface.Ask("Leave the game?", "Everything is saved.", "Quit", () => StartRoutine(Quit()), "Stay");
    }

    /// <summary>Escape asks whether to quit.</summary>
    protected override void OnBack() => OnClick_Quit();

    protected override void OnBuilt()
    {
        // These flags are static and outlive a scene, so the menu sets them anew whenever it is
        // built.
        AllStaticMemberVariable.SURVIVING_MODE_IS_ON = false;
        AllStaticMemberVariable.PLAYER_LAUNCHED_SINGLE_PLAYER = true;
        MenuAvatar.Play(World, "wave");
    }

    /// <summary>The numbers belong to the whole game and change from many sides.</summary>
    protected override void OnFrame(float seconds)
    {
        _name.Text = AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        _loyalty.Text = $"<icon=star> {AllStaticMemberVariable.PLAYER_LOYALTY:N0}";
        ShowMusic();
        _runes.Text = $"<icon=gem> {AllStaticMemberVariable.RUNES.TOTAL_RUNES}";
        // Null while no side menu is open; then no entry is marked as selected.
        var open = Interface.Screen<SideMenu>()?.Door;
        _tip.Visible = AllStaticMemberVariable.BUILD_KX && open is null;
        foreach (var (door, entry) in _doors)
        {
            entry.Selected = door == open;
        }
    }

    private void TurnAvatar(Vector2 by)
    {
        _dragged += MathF.Abs(by.X);
        MenuAvatar.Of(World)?.Object.Get<TurnsToCamera>()?.Turn(-by.X * 0.6f);
    }

    /// <summary>Who is tapped answers.</summary>
    private void TapAvatar()
    {
        // Tells a tap from a turn: 3 to the right and 2 back make 5, so the avatar doesn't answer.
        if (_dragged < 4f)
        {
            MenuAvatar.Play(World, Answers[World.Random.Next(Answers.Length)]);
        }

        _dragged = 0f;
    }

    private void ToggleMusic()
    {
        var config = SaveGame.Instance.newJSON.jsonConfig;
        // The setting is changed and saved before the sound follows it. The button's icon needs no
        // call here, since OnFrame runs ShowMusic.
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

    private void ShowMusic()
    {
        bool plays = SaveGame.Instance.newJSON.jsonConfig.isBackgroundMusicOnStartScene;
        _music.Icon = plays ? "sound" : "sound-off";
        _music.Tip = plays ? "Music off" : "Music on";
    }

    private IEnumerable<Wait> Quit()
    {
        // Comes first, so that nothing in the menu can be used while the goodbye runs.
        Root.Enabled = false;
        Interface.Notice("Have a good Day! Game was saved", Roles.Success);
        QuessaStatistics.Instance.postGeneral("offline");
        SaveGame.Instance.autoSaveReturn();
        // Leaves the notice on the screen for a moment. Flush follows the wait and has to stay
        // before GameState.Quit.
        yield return Wait.RealSeconds(Goodbye);
        SaveGame.Instance.Flush();
        GameState.Quit();
    }
}
