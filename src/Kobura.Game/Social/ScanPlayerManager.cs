/*
 * Opens the scan screen for one player, waits a short real time and then asks the server for the
 * player's deeds. Open is the way in for the menu action, for the row on an avatar and for other
 * screens; it leads to Scan, which starts the StandBy routine. The reply replaces the content of
 * _page, either with the result or with a failure notice whose button runs Scan again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>Scans a player: shows their character and their deeds, as counted by the server.</summary>
[Screen("scan")]
public sealed partial class ScanPlayerManager : SideMenu
{
    private const float ScanSeconds = 0.8f;

    private static readonly MenuDoor Entrance = new("scan", "Scan", "glasses");

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    /// <param name="player">Account number 0 stands for the player at this machine.</param>
    public static void Open(World world, ListedPlayer player, SideMenu? from = null)
    {
        Open(world, Entrance, from);
        world.Interface.Screen<ScanPlayerManager>()?.Scan(player);
    }

    /// <summary>
    /// An avatar without a network owner gives a blank ListedPlayer, which the scan takes as the
    /// player at this machine.
    /// </summary>
    internal static ListedPlayer PlayerOf(SceneObject avatar) =>
        avatar.Get<NetView>()?.Owner is { } owner ? new() { Id = owner.Account, Name = owner.Name } : new();

    [MenuAction("UTIL_LVL9", "V4")]
    private static void ScanMe() => Open(GameState.World, new ListedPlayer());

    [MenuRows("PLAYER", Order = 10)]
    private static IReadOnlyList<ActionRow> WithPlayer(SceneObject who) => [new("Friends, messages and more", () => PlayerDoor.Open(who.World, PlayerOf(who)), "person")];

    private void Scan(ListedPlayer player)
    {
        // Number 0 is the player at this machine, and scanning oneself leaves the statistics
        // alone.
        if (player.Id != 0)
        {
            QuessaStatistics.Instance.postStat(DoStats.SCANS);
            QuessaStatistics.Instance.postUniqueScan(player.Name, DoStats.SCANS);
        }

        StartRoutine(StandBy(player));
    }

    private IEnumerable<Wait> StandBy(ListedPlayer player)
    {
        // The server needs a moment to count the scan.
        yield return Wait.RealSeconds(ScanSeconds);
        // The invariant culture keeps the number in the same form whatever language the machine is
        // set to.
        WebApi.Ask(this, "readScanPlayerDetail", [new("player", player.Id.ToString(CultureInfo.InvariantCulture))], reply =>
        {
            var scan = Records.TryFromJson<PlayerScan>(reply.Text);
            _page.Children.Clear();
            if (scan is null)
            {
                _page.Children.Add(BlankState.Failed("Something went wrong", () => Scan(player)));
                return;
            }

            AudioManagerArchive.Instance.playAudioScanPlayersData();
            Show(scan);
        });
    }
}
