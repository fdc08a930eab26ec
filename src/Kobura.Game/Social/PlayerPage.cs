/*
 * Shows a player's page and handles what can be done there: saving the own text, choosing a
 * pedestal, reporting, and allowing buildings. Show fills the page with what the caller knows,
 * asks for the profile, and fills it again from the reply. Then PreviewLook may dress the menu's
 * avatar like that player, and LookForFriend refreshes friends. Handlers that change the profile
 * rely on _profile, so they need a loaded one.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Game.UserContent;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("player")]
public sealed partial class PlayerPage : SideMenu, PlayerDoor.IPage
{
    /// <summary>
    /// Null until a profile has been read, and again after a reply that can't be parsed.
    /// </summary>
    private PlayerProfile? _profile;
    private bool _isPreviewing, _isLarge;

    protected override string Title => PlayerDoor.Entrance.Title;

    protected override string Icon => PlayerDoor.Entrance.Icon;

    protected override void OnBuilt() => _forgetNames.Clicked = () => this.Send("forgetOldNames", _forgetNames, _ =>
    {
        _profile!.OldNames.Clear();
        Fill(_profile.Player);
    });

    protected override void OnHidden()
    {
        base.OnHidden();
        // The preview has dressed the player's own avatar in another look, so the menu avatar is
        // shown anew on leaving.
        if (_isPreviewing)
        {
            MenuAvatar.Show(World);
        }
    }

    void PlayerDoor.IPage.Show(ListedPlayer player) => Show(player);

    private void Show(ListedPlayer player)
    {
        Fill(player);
        WebApi.Ask(this, "getWallboard", [new("player", player.Id.ToString(CultureInfo.InvariantCulture))], reply =>
        {
            _profile = Records.TryFromJson<PlayerProfile>(reply.Text);
            if (_profile is not null)
            {
                Fill(_profile.Player);
                PreviewLook(_profile.Player);
                LookForFriend(_profile);
            }
            else
            {
                // The page keeps what the first Fill showed; the server's message is preferred to
                // the general one.
                Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
            }
        });
    }

    private void LookForFriend(PlayerProfile profile)
    {
        if (profile.Player.Ties == Ties.Friends)
        {
            Acquaintances.Instance.Load(came =>
            {
                // By the time the friends have come, the page may be gone or show another profile,
                // which mustn't be overwritten.
                if (came && !IsDestroyed && _profile == profile)
                {
                    Fill(profile.Player);
                }
            });
        }
    }

    private void PreviewLook(ListedPlayer player)
    {
        // Previews happen just while the start menu is there, and the player's own look needs
        // none.
        if (Interface.Screen<StartMenu>() is null || player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME)
        {
            return;
        }

        WebApi.Ask(this, "readEquipment", [new("user_name", player.Name)], reply =>
        {
            // The order matters: the reply is decoded only if it is fine, and the avatar is looked
            // up only for a readable look. If any step fails, _isPreviewing stays as it was.
            if (reply.IsOk && AvatarStyle.Read(AllStaticMemberVariable.Base64Decode(reply[1])) is { } look && Avatar.Own(World) is { } avatar)
            {
                _isPreviewing = true;
                avatar.Object.Dress(look);
                MenuAvatar.Play(World, "wave");
            }
        });
    }

    private void CopyName(ListedPlayer player)
    {
        Interface.Clipboard.Text = player.Name;
        Interface.Notice("Copied");
    }

    private void ToggleBuildings(ListedPlayer player, Action done)
    {
        BuildingGround.Welcome(World, player.Id, !BuildingGround.IsWelcome(player.Id));
        Acquaintances.Instance.Load();
        done();
    }

    private void Enlarge(ListedPlayer player)
    {
        _isLarge = !_isLarge;
        Fill(player);
    }

    /// <summary>
    /// Draft of the page's text, kept by Mailbox under this player's account number as if it were a
    /// letter to them.
    /// </summary>
    private string UnsavedAboutMe
    {
        get => Mailbox.Instance.UnsentTo(_profile!.Player.Id);
        set => Mailbox.Instance.KeepUnsent(_profile!.Player.Id, value);
    }

    private void SaveAboutMe()
    {
        // Remembered because the draft can change while the request is under way.
        string sent = _aboutMe.Text;
        this.Send("updateWallboardAboutMe", _saveAboutMe, reply =>
        {
            _profile!.AboutMe = reply[1];
            // Clears the draft only if it is still what was sent: after sending "Hi", a draft "Hi
            // all" survives.
            UnsavedAboutMe = UnsavedAboutMe == sent ? "" : UnsavedAboutMe;
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("Everybody can read it now", Roles.Success);
        }, [new("message", sent)]);
    }

    private void Choose(int pedestal) => this.Send("updatePedestal", _pedestals, reply =>
    {
        AudioManagerArchive.Instance.playAudioSucess();
        Interface.Notice(reply.Message, Roles.Success);
        _profile!.Pedestal = pedestal;
        ShowPedestals();
        Presence.UpdateForAll(World);
    }, [new("pedestal_ID", pedestal.ToString(CultureInfo.InvariantCulture))]);

    private void Report(ListedPlayer player, ReportKind kind)
    {
        // A picture is taken for buildings when in a room, and for a room when the reported player
        // created it. Otherwise the complaint goes out at once without one.
        var picture = kind == ReportKind.Building && World.Room is not null ? BuiltPicture.Take(World, player.Id, Send)
            : kind == ReportKind.Room && World.Room?.Room?.Creator == player.Id ? ViewPicture.Take(World, Send) : null;
        if (picture is null)
        {
            Send(null);
            return;
        }

        // Taking the picture is a routine that calls Send later; until then a second complaint
        // can't be started from these buttons.
        _kinds.Enabled = false;
        StartRoutine(picture);
        // Within this method, Send means this local function, which passes the picture on to the
        // overload that makes the request.
        void Send(byte[]? view) => Report(player, kind, view);
    }

    /// <param name="view">Picture of the player's buildings or room; null for other complaints, or if none could be taken.</param>
    private void Report(ListedPlayer player, ReportKind kind, byte[]? view) => this.Send("flagUsername", _kinds, _ =>
    {
        _kinds.Visible = false;
        Interface.Notice("Thank you. The moderators will look at it.", Roles.Success);
    },
    [
        new("player", player.Id.ToString(CultureInfo.InvariantCulture)), new("kind", ((int)kind).ToString(CultureInfo.InvariantCulture)),
        new("view", Convert.ToBase64String(view ?? [])),
    ]);
}
