/*
 * Shows the page of a player: picture and name, then either the own text and pedestal to edit or
 * the other player's text and the deeds one can do, and below them whatever else the profile
 * holds. Fill rebuilds _page from the player and from _profile, which may be null; the parts that
 * need it are then left out. Most deeds that change the ties get Renew, which calls Fill again so
 * that the buttons fit the new state. The fields for the own text live outside Fill and outlast
 * each rebuild.
 */
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

public sealed partial class PlayerPage
{
    private readonly Column _page = new() { Gap = 14f };
    private readonly TextField _aboutMe = new("Something about you") { Name = "about-me", Multiline = true, MostLetters = 300, MaxHeight = 110f };
    /// <summary>
    /// The profile's text as last seen by AboutMe, null before the first time. It lets a rebuild
    /// leave the field alone while the profile's text is the same, so typing isn't overwritten.
    /// </summary>
    private string? _aboutMeBefore;
    private readonly Button _saveAboutMe = new("Save", null, Roles.Button, "check") { Name = "save-about-me" };
    private readonly Button _forgetNames = new("Show them to nobody", null, Roles.Button, "trash") { Name = "forget-names" };
    private readonly WrapRow _pedestals = new() { Gap = 4f };
    /// <summary>
    /// Made anew by each call of Deeds, and kept here so that the Report button can show and hide
    /// it.
    /// </summary>
    private WrapRow _kinds = null!;

    protected override Widget Content() => new ScrollView { Children = { _page } };

    private void Fill(ListedPlayer player)
    {
        bool isMe = player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME;
        _page.Children.Set([Head(player), isMe ? AboutMe() : AboutThem(), isMe ? null : Deeds(player)]);
        // The pattern fails for a missing profile as well as for an empty list, so no heading
        // stands without content. The sections below work the same way.
        if (_profile is { Looks.Count: > 0 })
        {
            _page.Children.Add(new Label("Looks", Roles.Heading));
            _page.Children.Add(Looks(_profile.Looks));
        }

        if (_profile is { News.Count: > 0 })
        {
            _page.Children.Add(new Label("What there is to tell", Roles.Heading));
            _page.Children.Add(_profile.News.Select(static n => Line(new Label(n.Text), n.Day)));
        }

        if (_profile is { Friends.Count: > 0 })
        {
            _page.Children.Add(new Label("Friends", Roles.Heading));
            _page.Children.Add(_profile.Friends.Select(f => new PlayerListing(f.Player, new Label($"Since {Dates.Day(f.Since)}"), () => PlayerDoor.Open(World, f.Player, this))));
        }

        if (_profile is { OldNames.Count: > 0 })
        {
            _page.Children.Add(new Label("Earlier names", Roles.Heading));
            _page.Children.Add(_profile.OldNames.Select(static n => Line(new Label(n.Text) { Verbatim = true }, n.Day)));
            // The own page alone gets the note and the button to hide the earlier names.
            _page.Children.Add(isMe ? new Column { Gap = 8f, Children = { new Label("Only your friends read them.", Roles.Caption), _forgetNames } } : null);
        }
    }

    private static Row Line(Label text, DateTime day)
    {
        // The text takes the free width, which pushes the day to the right edge.
        text.Grow = 1f;
        return new Row { Gap = 10f, Children = { text, new Label(Dates.Day(day), Roles.Caption) { Verbatim = true, Wrap = false } } };
    }

    private Column? AboutMe()
    {
        if (_profile is null)
        {
            return null;
        }

        // Runs when the profile brings a text not seen before. An unsaved draft goes before the
        // saved text: with "Hi" in the profile and "Hi there" as the draft, the field shows "Hi
        // there". It is set silently because this is no typing, which Changed would record as a
        // draft.
        if (_aboutMeBefore != _profile.AboutMe)
        {
            _aboutMeBefore = _profile.AboutMe;
            _aboutMe.SetSilently(UnsavedAboutMe is { Length: > 0 } unsaved ? unsaved : _aboutMeBefore);
        }

        // Typing that arrives back at the saved text stores an empty draft, which the check above
        // reads as nothing unsaved.
        _aboutMe.Changed = typed => UnsavedAboutMe = typed == _profile.AboutMe ? "" : typed;

        _saveAboutMe.Clicked = SaveAboutMe;
        ShowPedestals();
        return new Column { Gap = 8f, Children = { _aboutMe, _saveAboutMe, new Label("What you stand on in rooms", Roles.Heading), _pedestals } };
    }

    /// <summary>
    /// One tile more than there are pedestals, because number 0 means none: a count of 5 gives the
    /// tiles 0 to 5.
    /// </summary>
    private void ShowPedestals() => _pedestals.Children.Set(Enumerable.Range(0, Pedestals.Count + 1).Select(Pedestal));

    /// <summary>
    /// Needs a loaded profile, which AboutMe checks before it shows the tiles. The type has to be
    /// written as Social.Pedestal, since the plain name means this method inside the class.
    /// </summary>
    private Button Pedestal(int number) => new("", () => Choose(number), Roles.Tile)
    {
        Name = $"pedestal {number}",
        Tip = number == 0 ? "None" : ColorButton.NameOf(Social.Pedestal.ColorOf(number)),
        Selected = number == _profile!.Pedestal,
        Width = 40f,
        Height = 40f,
        Padding = 6f,
        Children = { number == 0
            ? new Icon("close", 20f) { Anchor = Anchor.Center }
            : new Icon("record", 26f) { Color = Social.Pedestal.ColorOf(number), Anchor = Anchor.Center } },
    };

    /// <summary>
    /// Without a profile or with an empty text there is no panel, rather than an empty card.
    /// </summary>
    private Panel? AboutThem() => _profile is not { AboutMe.Length: > 0 }
        ? null
        : new Panel { Role = Roles.Card, Padding = 12f, Children = { new Label(_profile.AboutMe) { Rich = true, Verbatim = true } } };

    private Grid Looks(List<KeptLook> looks)
    {
        var grid = new Grid { Columns = 4, Gap = 6f };
        // Each tile opens the viewer on all the looks, starting at its own. Names count from 1 and
        // positions from 0, so "look 1" opens at index 0.
        grid.Children.Add(
            looks.Select((look, i) => new Button("", () => Interface.Open<PhotoView>(
                view => (view.Photos, view.Index) = ([.. looks.Select((l, n) => ($"Look {n + 1}", PlayerPictures.SourceOf(World, l)))], i)), Roles.Tile)
            {
                Name = $"look {i + 1}",
                Padding = 4f,
                Children = { new FetchedPicture(PlayerPictures.SourceOf(World, look), "shirt") { Height = 110f, Fit = Fit.Cover, Radius = 8f } },
            }));
        return grid;
    }

    /// <summary>
    /// The picture's size is fixed when the head is made, so a change of _isLarge shows only after
    /// a rebuild. Copying the name and mentioning are offered for other players only.
    /// </summary>
    private Row Head(ListedPlayer player) => new()
    {
        Gap = 16f,
        Across = Align.Center,
        Children =
        {
            new Button("", () => Enlarge(player), Roles.Quiet) { Name = "enlarge", Padding = 0f, Children = { PlayerPictures.PictureOf(player, _isLarge ? 230f : 110f) } },
            new Column
            {
                Gap = 2f,
                Grow = 1f,
                Children =
                {
                    PlayerListing.NameOf(player, Roles.Heading),
                    player.Status.Length > 0 ? new Label(player.Status) { Rich = true, Verbatim = true, MostLines = 3 } : null,
                    _profile is null ? null : new Label(Ago.PlayingTime(_profile.Since), Roles.Caption),
                    player.Name == AllStaticMemberVariable.MP_PLAYERS_USER_NAME ? null : new Row
                    {
                        Gap = 6f,
                        Margin = new Edges(0f, 6f, 0f, 0f),
                        Children =
                        {
                            new Button("", () => CopyName(player), Roles.Button, "copy") { Name = "copy-name", Tip = "Copy the name", Padding = 8f, Width = 42f },
                            new Button("@", () => GlobalChatManager.Mention(World, player, this), Roles.Button)
                            {
                                Name = "mention", Tip = "Mention in the school chat", Padding = 6f, Width = 42f,
                            },
                        },
                    },
                },
            },
        },
    };

    private Column Deeds(ListedPlayer player)
    {
        var circle = Acquaintances.Instance;
        // Made before the column, because it stands in it as a child and starts hidden.
        _kinds = Kinds(player);
        void Renew() => Fill(player);
        // The way to a player is found by name among the rows of the own avatar's Teleport. If the
        // menu, the avatar, the Teleport or the row is missing, this is null and "Go there" is
        // left out.
        var way = ActionMenu.Exists ? Avatar.Own(World)?.Object.Get<Teleport>()?.ToPlayers().FirstOrDefault(r => r.Text == player.Name) : null;
        // Null while the circle isn't loaded, and also for a friend who is in this room or in
        // none, so Join appears only where it leads somewhere.
        var friend = circle.Circle?.People.Find(p => p.Player.Id == player.Id && FriendsManager.IsElsewhere(p));
        // The ties choose the deeds. Ending a friendship alone asks first; for a blocked player,
        // writing, blocking and the choice about buildings drop out. That choice is also left out
        // for friends, without CanChooseBuilders, or if the BuildingGround refuses the player.
        // Where there is no BuildingGround, the comparison with false fails and the choice stays.
        return new Column
        {
            Gap = 8f,
            Children =
            {
                friend is null ? null : Deed("Join", "door", _ => FriendsManager.Follow(this, Frame, friend.Room), Roles.Primary),
                way is null ? null : Deed("Go there", "place", _ =>
                {
                    Close();
                    way.Use();
                }),
                player.Ties switch
                {
                    Ties.Friends => Deed("End the friendship", "friend", b => Interface.Ask(
                        $"End the friendship with \"{player.Name}\"?", "You can ask again later.",
                        "End it", () => circle.Forget(this, b, player, Renew), destroys: true)),
                    Ties.Added => Deed("Take the request back", "friend", b => circle.Forget(this, b, player, Renew)),
                    Ties.Blocked => Deed("Hear them again", "chat", b => circle.Forget(this, b, player, () => Show(player))),
                    _ => Deed("Add as a friend", "friend", b => circle.Add(this, b, player, Renew), Roles.Primary),
                },
                Deed("Scan", "glasses", _ => ScanPlayerManager.Open(World, player, this)),
                player.Ties == Ties.Blocked ? null : Deed("Write a message", "mail", _ => ConversationPage.Open(World, player, this)),
                player.Ties is Ties.Blocked or Ties.Friends || !FriendsManager.CanChooseBuilders || World.First<BuildingGround>()?.CanWelcome(player.Id) == false ? null
                    : Deed(BuildingGround.IsWelcome(player.Id) ? "Hide what they place" : "Show what they place", "cube", _ => ToggleBuildings(player, Renew)),
                player.Ties == Ties.Blocked ? null : Deed("Block", "eye-off", b => circle.Block(this, b, player, Renew)),
                Deed("Report", "flag", _ => _kinds.Visible = !_kinds.Visible),
                _kinds,
                AllStaticMemberVariable.IS_ADMIN ? new Label("As an administrator", Roles.Heading) : null,
                AllStaticMemberVariable.IS_ADMIN && GameState.IsServerHere
                    ? new Label("The server runs inside your game, so you look after those who play on it.", Roles.Caption)
                    : null,
                AllStaticMemberVariable.IS_ADMIN ? Judgement.Buttons(this, player, Renew) : null,
            },
        };
    }

    /// <summary>
    /// Makes the complaints that fit the player, hidden until Report is clicked. One about the clan
    /// needs a clan. One about buildings needs, inside a room, at least one thing or cube of
    /// theirs: no things and 3 cubes are enough. The count is taken when the page is filled, so
    /// later building shows only after a rebuild.
    /// </summary>
    private WrapRow Kinds(ListedPlayer player)
    {
        var kinds = new WrapRow { Gap = 6f, Visible = false };
        kinds.Children.Add(Enum.GetValues<ReportKind>().Where(kind => kind switch
            {
                ReportKind.Clan => player.Clan.Length > 0,

                // Outside rooms the game can't tell whether the player has built anything, so this complaint is always offered.
                ReportKind.Building => World.Room is not { } room
                    || room.Document(DocumentKind.Things).CountOf(player.Id) + room.Document(DocumentKind.Cubes).CountOf(player.Id) > 0,
                _ => true,
            })
            .Select(kind =>
                new Button(Judgement.NameOf(kind), () => Report(player, kind), Roles.Button) { Name = "report " + kind, Padding = new Edges(12f, 8f) }));
        return kinds;
    }

    private static Button Deed(string text, string icon, Action<Button> clicked, string role = Roles.Button)
    {
        // The handler is attached afterwards because it hands the button itself to clicked, and
        // the button can't be named inside its own constructor call. Deeds that ask the server
        // pass it on to the call.
        var button = new Button(text, null, role, icon) { Name = text, TextAlign = Align.Start, IgnoresHastyClicks = true };
        button.Clicked = () => clicked(button);
        return button;
    }
}
