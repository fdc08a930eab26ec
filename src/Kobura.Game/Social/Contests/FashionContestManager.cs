/*
 * Runs the fashion contest: lists the contests, opens one row of looks at a time, and handles
 * voting, entering, withdrawing, copying and flying. LoadContests and Open fetch data, fill _page
 * and hand the looks to the stage, while Choose keeps the chosen look, the panel and the camera in
 * step. Both kinds of request share _requestNumber, so a late reply can't overwrite a newer page.
 * _contest is null while the list is shown; the actions on a contest need Open to have succeeded
 * first.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Customization;
using Kobura.Game.Economy;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Social.Contests;

[Screen("contests")]
[MenuDoor("Fashion contest", "shirt", "Seven looks, one vote a day", Order = 24, Group = MenuGroup.Others)]
public sealed partial class FashionContestManager : SideMenu
{
    private const int AllLooks = -1;

    private const int LoyaltyToFly = 30;

    private static readonly List<SampleLook> Samples = RecordTable.Read<SampleLook>(TextTable.Read("sample-looks"));

    private ContestStage _stage = null!;
    private ListedContest? _contest;
    private ContestRow _row = new();
    /// <summary>
    /// _rowShown is the page of looks fetched from the server, and _chosen is an index within that
    /// page, not within the whole contest.
    /// </summary>
    private int _rowShown, _chosen;

    /// <summary>
    /// Each load takes the next number and drops its reply if the number has moved on. If the list
    /// is 4 and a row is then asked for as 5, a late reply to 4 is ignored.
    /// </summary>
    private int _requestNumber;
    /// <summary>
    /// True while ContestView is open. It tells OnHidden to keep the people on the square, as they
    /// are what the flight is for.
    /// </summary>
    private bool _isFlying;

    /// <summary>
    /// The way back that held before the first contest was opened. Kept apart so that Open can wrap
    /// it again and again without stacking one contest upon another.
    /// </summary>
    private Action? _reopenList;

    protected override string Title => "Fashion contest";

    protected override string Icon => "shirt";

    protected override string View => "CONTEST";

    /// <summary>
    /// The condition depends on the edition: enough loyalty points collected, or the photo sharing
    /// skill, or else a high enough level, which is waived when there is no basicUser.
    /// </summary>
    private static bool MayFly => EditionHas.ScoreByLoyalty ? AllStaticMemberVariable.PLAYER_LOYALTY_TOTAL_COLLECTED >= LoyaltyToFly
        : EditionHas.WheelOfFortune ? Skill.SharingPhotos.IsOwned : AllStaticMemberVariable.basicUser is not { } user || user.isLevelHighEnough();

    private ContestLook Chosen => _row.Looks[_chosen];

    protected override void OnBuilt()
    {
        _stage = new ContestStage(this);
        LoadContests();
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (_contest is not null)
        {
            Look(_stage.View(_chosen));
        }
    }

    protected override void OnHidden()
    {
        if (!_isFlying)
        {
            _stage.Clear();
        }

        base.OnHidden();
    }

    private void Fly()
    {
        if (_stage.Fly() is not { } eye)
        {
            return;
        }

        // Collected before ContestView is created, so the screens that come back are the ones that
        // were hidden. Hud screens are left alone.
        Screen[] others = [.. Interface.Screens.Where(static s => s.Kind != ScreenKind.Hud)];
        Show(false);
        World.Create("ContestView").Add(new ContestView { Eye = eye, Closed = () => Show(true) });

        void Show(bool on)
        {
            // Set before the loop, because switching this screen off may lead to OnHidden, which
            // reads it.
            _isFlying = !on;
            foreach (var screen in others)
            {
                screen.Object.ActiveSelf = on;
            }
        }
    }

    private void LoadContests()
    {
        int turn = ++_requestNumber;
        // Marks that no contest is open, so OnShown leaves the camera alone until one is.
        _contest = null;
        _page.Children.Set([new Spinner { Anchor = Anchor.Center }]);
        WebApi.Ask(this, "getAllFashionContest", null, reply =>
        {
            if (turn != _requestNumber)
            {
                return;
            }

            var all = Records.TryFromJson<List<ListedContest>>(reply.Text);
            _page.Children.Set([all is null ? BlankState.Failed("The contests can't be reached.", LoadContests) : Contests(all)]);

            // Puts the first row of the open contest on the square as a backdrop to the list. It
            // isn't opened: _contest and _row stay as they are.
            if (all?.Find(static c => c.State == ContestState.Open) is { } open)
            {
                LoadRow(open, 0, row =>
                {
                    _stage.Show([.. row.Looks.Select(LookOf)]);
                    Look(_stage.View());
                });
            }
        });
    }

    /// <summary>
    /// Fetches a row and switches to it. The fields change together, just when the looks have come,
    /// so a failed or outdated request leaves them as they were.
    /// </summary>
    private void Open(ListedContest contest, int row)
    {
        _page.Children.Set([new Spinner { Anchor = Anchor.Center }]);
        LoadRow(contest, row, came =>
        {
            (_contest, _row, _rowShown, _chosen) = (contest, came, row, 0);
            var list = _reopenList ??= Reopen;
            // Coming back runs the earlier way back, then opens this same contest and row on the
            // screen found at that time, which may be another instance.
            Reopen = () =>
            {
                list?.Invoke();
                World.Interface.Screen<FashionContestManager>()?.Open(contest, row);
            };
            _stage.Show([.. came.Looks.Select(LookOf)]);
            // Row has to run before Choose, as it makes the stepper and sets the visibilities that
            // ShowChosen reads.
            _page.Children.Set([Row(contest)]);
            Choose(0);
        });
    }

    private void LoadRow(ListedContest contest, int row, Action<ContestRow> done)
    {
        int turn = ++_requestNumber;
        WebApi.Ask(this, "getFashionGears", [IdOf(contest), new("pagination", Text(row))], reply =>
        {
            if (turn != _requestNumber)
            {
                return;
            }

            // A row without looks counts as a failure. That keeps _row.Looks filled once a contest
            // is open, which Chosen and the remainder in Step rely on.
            if (Records.TryFromJson<ContestRow>(reply.Text) is { Looks.Count: > 0 } came)
            {
                done(came);
            }
            else
            {
                _page.Children.Set([BlankState.Failed("The looks can't be reached.", LoadContests)]);
            }
        });
    }

    private void Step(int by)
    {
        // Adding the count keeps the remainder from going negative: with 7 looks, a step of -1
        // from 0 gives 6, and a step of 1 from 6 gives 0.
        Choose((_chosen + by + _row.Looks.Count) % _row.Looks.Count);
    }

    private void Go(int look)
    {
        if (look == AllLooks)
        {
            Look(_stage.View());
        }
        else
        {
            Choose(look);
        }
    }

    private void Choose(int look)
    {
        _chosen = look;
        ShowChosen();
        Look(_stage.View(look));
    }

    private void Vote()
    {
        // Held in locals because another look or contest may be open by the time the reply comes.
        var (contest, look) = (_contest!, Chosen);
        this.Send("voteForFashion", _vote, _ =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice($"You voted for \"{NameOf(look)}\"", Roles.Success);
            // The shown row is brought up to date by hand instead of being fetched again, so the
            // chosen look and the camera stay put.
            look.Votes++;
            look.Voters.Insert(0, new(AllStaticMemberVariable.MP_PLAYERS_USER_NAME, DateTime.UtcNow));
            // The next vote is set to midnight UTC, whatever the hour of this one; any value that
            // isn't null makes ShowChosen disable the button.
            _row.NextVote = DateTime.UtcNow.Date.AddDays(1);
            ShowChosen();
        }, [IdOf(contest), IdOf(look)]);
    }

    private void PreviewOwnLook()
    {
        // Replaces the contest's looks on the square with the player's own, alone at place 0. The
        // way back on that page calls Open, which dresses the row again.
        _stage.Show([(AvatarStyle.Current.MineToWear(), SaveGame.Instance.newJSON.jsonConfig.myIdle)]);
        Look(_stage.View(0));
        _page.Children.Set([OwnLook(_contest!)]);
    }

    private void Enter()
    {
        var contest = _contest!;
        this.Send("uploadFashion", _handIn, _ => Told("Everybody can vote for your look now", contest),
        [
            IdOf(contest), new("idle", Text(SaveGame.Instance.newJSON.jsonConfig.myIdle)),
            new("equipment", Convert.ToBase64String(Encoding.UTF8.GetBytes(AvatarStyle.Current.OwnLook()))),
        ]);
    }

    private void Withdraw()
    {
        var contest = _contest!;
        Interface.Ask("Take your look back?", "Its votes go with it.", "Take it back",
            () => this.Send("deleteFashion", _enter, _ => Told("Your look is out of the contest", contest), [IdOf(contest)]), "Cancel", destroys: true);
    }

    /// <summary>
    /// Shared end of entering and withdrawing. Opening row 0 afresh fetches the new HasEntered and
    /// the changed looks.
    /// </summary>
    private void Told(string text, ListedContest contest)
    {
        AudioManagerArchive.Instance.playAudioSucess();
        Interface.Notice(text, Roles.Success);
        Open(contest, 0);
    }

    private void Copy()
    {
        var look = Chosen;
        // Looks of the school come from the local table, so they need no request and nothing is
        // left out of them.
        if (look.Sample.Length > 0)
        {
            PutOn(look, LookOf(look).Look);
            return;
        }

        // The server leaves out what the player may not wear.
        this.Send("getOutfitSave", _copy, reply =>
        {
            if (AvatarStyle.Read(reply[1]) is { } open)
            {
                PutOn(look, open);
            }
        }, [IdOf(look)]);
    }

    /// <summary>
    /// Wears what the player was granted. Slots where the full look differs from the granted one
    /// are counted as left out, so a look with 9 slots alike and 2 missing gives a count of 2.
    /// </summary>
    private void PutOn(ContestLook look, EquippedKoburaTransfer open)
    {
        var (worn, whole) = (open.ToWorn(), LookOf(look).Look);
        // The player's own rings are kept; those of the look are dropped.
        worn.RINGS = SaveGame.Instance.getKoburasEquipment().RINGS;
        int leftOut = OutfitSlot.All.Count(slot => slot.Key(whole) != slot.Key(open));
        Interface.Notice("You wear it now", Roles.Success);
        MenuAvatar.WearUnlocked(World, worn, leftOut);
        AdsEngine.ShowAd();
    }

    private static (EquippedKoburaTransfer Look, int Idle) LookOf(ContestLook look)
    {
        // An empty Sample means a player's entry, whose look is read from its text; unreadable
        // text gives a default look. A sample name that isn't in the table leaves the new outfit
        // as it was made, so neither case stops the row from being shown.
        if (look.Sample.Length == 0)
        {
            return (AvatarStyle.Read(look.Look) ?? new(), look.Idle);
        }

        var worn = new EquippedKobura();
        Samples.Find(s => s.name == look.Sample)?.PutOn(worn);
        return (EquippedKoburaTransfer.Of(worn), 0);
    }

    private static string NameOf(ContestLook look) => look.Player?.Name ?? look.Sample;

    private static ExtraParam IdOf(ListedContest contest) => new("fashionID", Text(contest.Id));

    private static ExtraParam IdOf(ContestLook look) => new("outfitID", look.Id.ToString(CultureInfo.InvariantCulture));

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
