/*
 * Shows the player's clan in one tab and the list of all clans in another. Load fetches the flags
 * and then the clan, and Take turns the reply into the clan's page, the page for players without
 * one, or a failure. While the first tab is shown, OnFrame asks for the clan regularly and calls
 * Take only if something changed. Founding, joining and leaving go through Change, which returns
 * to the first tab and loads everything again.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Clans;

[Screen("clans")]
[MenuDoor("Clans", "flag", "Belong together, under one flag", Order = 26, Group = MenuGroup.Others)]
public sealed partial class ClanManager : SideMenu
{
    private const int PageSize = 30;

    private const float UpdateSeconds = 10f;

    private static readonly MenuDoor Entrance = new("clans", "Clans", "flag"), AllFlags = new("clan-flags", "Clan flags", "flag");

    private string[] _flags = [];
    private bool _hasClan;
    /// <summary>
    /// The raw text of the reply that the page was built from, by which an update sees whether
    /// anything is new.
    /// </summary>
    private string _lastReply = "";
    private float _secondsSinceUpdate;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override float PanelWidth => 580f;

    public static void Open(SideMenu from) => Open(from.World, Entrance, from);

    protected override void OnBuilt()
    {
        _tabs.Changed = Show;
        _clans.Restart();
        Show(0);
    }

    // An update replaces the page, which would break off a click or a choice from a list.
    private bool IsChoosing => Interface.IsHeld(_own) || Interface.Focused is { Screen: null };

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _secondsSinceUpdate += World.Time.RealDelta;
        // If the player is choosing when an update is due, the time keeps running, and the update
        // follows as soon as the choice is over.
        if (_secondsSinceUpdate > UpdateSeconds && _hasClan && _own.Visible && !IsChoosing)
        {
            // Reset before the reply, so that a slow server doesn't get a request in each frame.
            _secondsSinceUpdate = 0f;
            WebApi.Ask(this, "retrieveClanInformation", null, reply =>
            {
                // Checked again, as the player may have begun a choice while the request was under
                // way. An empty reply is passed over, so a short failure of the network doesn't
                // replace a good page.
                if (reply.Text != _lastReply && reply.Text.Length > 0 && _hasClan && !IsChoosing)
                {
                    Take(reply);
                }
            });
        }
    }

    private static async Task<Page<ListedClan>?> Ask(int page)
    {
        var reply = await WebApi.Ask("retrieveClans", [new("limit", Text(PageSize)), new("page", Text(page))]).ConfigureAwait(false);
        // Null, for a reply that can't be read, tells the list that the page failed.
        return Records.TryFromJson<ClanPage>(reply.Text) is { } got ? new(got.Clans, got.Total) : null;
    }

    private void Show(int tab)
    {
        (_own.Visible, _clans.Visible) = (tab == 0, tab == 1);
        if (tab == 0)
        {
            Load();
        }
        else
        {
            _clans.Reload();
        }
    }

    private void Load()
    {
        Put(new Spinner { Anchor = Anchor.Center });
        WebApi.Ask(this, "checkFlagAmount", null, flags =>
        {
            // Unreadable flags leave an empty array and don't stop the clan from loading. The clan
            // is asked for only afterwards, so that _flags is set when Take builds the page.
            _flags = [.. Records.TryFromJson<JSONFlags>(flags.Text)?.jsonFlags.Select(static f => f.FlagName) ?? []];
            WebApi.Ask(this, "retrieveClanInformation", null, Take);
        });
    }

    private void Take(ApiReply reply)
    {
        var home = Records.TryFromJson<ClanHome>(reply.Text);
        (_lastReply, _hasClan, _secondsSinceUpdate) = (reply.Text, home is not null, 0f);
        // Only this exact text means that the player has no clan. Any other unreadable reply is a
        // failure with another try.
        Put(home is not null ? Home(home) : reply.Text == "NO RECORD FOUND" ? PageWithoutClan() : BlankState.Failed("Your clan can't be reached.", Load));
        _clans.Reload();
    }

    private void Found(string name, string shortName, int flag, Button pressed)
    {
        Change("createClan", pressed, [new("clan_name", name), new("clan_abbreviation", shortName), new("clan_flag", Text(flag))]);
    }

    private void Join(string shortName, Widget pressed)
    {
        // Stops before the question, so nobody is asked to confirm a price for a clan without a
        // name.
        if (shortName.Length == 0)
        {
            Interface.Notice("Clan abbreviation cannot be empty", Roles.Failure);
            return;
        }

        Interface.Ask("Ask to join this clan?", $"It costs {ClanRules.JoiningPrice} loyalty points. Its president decides.", "Ask them",
            () => Change("joinClan", pressed, [new("clan_abbreviation", shortName)]), "Not yet");
    }

    /// <summary>
    /// The warning depends on who goes. Only approved members count: with one approved member and
    /// two applicants, the clan ends when that member leaves.
    /// </summary>
    private void Leave(ClanHome clan, ClanMate mate, bool isMe, Widget pressed) => Interface.Ask(
        isMe ? "Leave your clan?" : $"Put \"{mate.Player.Name}\" out of the clan?",
        !isMe ? "They are told."
            : clan.Members.Count(static m => m.IsApproved) == 1 && mate.IsApproved ? "You are the only one in it, so it ends then."
            : clan.IsMine ? "Another member leads it then, and decides whether you can come back."
            : "You can join it again if its president agrees.", isMe ? "Leave" : "Put out",
        () => Change("leaveClan", pressed, [PlayerField(mate)]), "Cancel", destroys: true);

    private void Change(string func, Widget pressed, ExtraParam[] fields, Action? refused = null) => this.Send(func, pressed, reply =>
    {
        AudioManagerArchive.Instance.playAudioSucess();
        if (reply.Message.Length > 0)
        {
            Interface.Notice(reply.Message, Roles.Success);
        }

        _tabs.SetSilently(0);
        // Loads the clan again even if the first tab was already chosen, because the change has
        // made its page outdated.
        Show(0);
        Mailbox.Instance.Look();
        AccountProfile.Load(this, came =>
        {
            // The avatars are updated only from a profile that has arrived, after the change of
            // clan.
            if (came)
            {
                Presence.UpdateForAll(World);
            }
        });
    }, fields, refused: refused);

    private static ExtraParam PlayerField(ClanMate mate) => new("player", mate.Player.Id.ToString(CultureInfo.InvariantCulture));

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
