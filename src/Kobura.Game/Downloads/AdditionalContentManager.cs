/*
 * Shows the clan flags that the server offers and lets the player download and fly them. Ask
 * fetches the list once the menu is built, and again on request after a failure. Choosing a flag
 * fetches its file if that is missing, and then Fly switches the flag on or off. A flag counts as
 * here when its file exists; ShowCount passes that count on to the bar and refreshes the cards.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Flag = Kobura.Stage.Saves.JSONFlags.JSONFlag;

namespace Kobura.Game.Downloads;

[Screen("clan-flags")]
public sealed partial class AdditionalContentManager : SideMenu
{
    private IReadOnlyList<Flag> _all = [];

    protected override string Title => "Clan flags";

    protected override string Icon => "flag";

    protected override void OnBuilt() => Ask();

    private static string FileOf(Flag flag) => ClanFlags.getFileName(flag.FlagID, flag.FlagName, flag.FlagDate);

    private static bool IsHere(Flag flag) => ClanFlags.doesFileExists(FileOf(flag));

    private void Ask()
    {
        Show(new Spinner { Anchor = Anchor.Center });
        WebApi.Ask(this, "checkFlagAmount", null, reply =>
        {
            var list = Records.TryFromJson<JSONFlags>(reply.Text);
            _all = list?.jsonFlags ?? [];
            // A reply that can't be read is told apart from an empty list, and only the first
            // offers to ask again.
            Show(list is null ? BlankState.Failed("The list of flags can't be reached.", Ask)
                : _all.Count == 0 ? new BlankState("flag", "No flags yet", "Your server has none to download.")
                : new Widget());
            _list.Show(_all, Card);
            ShowCount();
        });
    }

    private void ShowCount()
    {
        _bar.Show(_all.Count(IsHere), _all.Count);
        _list.Refresh();
    }

    private void Choose(Flag flag)
    {
        if (AllStaticMemberVariable.MP_CLASS.MP_CLAN_FLAG_DIRECOTRY_NAME.Length > 0)
        {
            Interface.Notice("You fly the flag of your clan", Roles.Failure);
            return;
        }

        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            // A file already here gives a finished task, so both cases go the same way below.
            var here = IsHere(flag) ? Task.FromResult(true) : ClanFlags.Fetch(flag);
            yield return Wait.For(here);
            if (here.Result)
            {
                Fly(flag);
                ShowCount();
            }
            else
            {
                Interface.Notice("This flag can't be had now", Roles.Failure);
            }
        }
    }

    private void Fly(Flag flag)
    {
        var worn = AvatarStyle.Current.Clothes();
        // Has to be read before the next line changes the key that IsFlown compares.
        bool isOff = IsFlown(flag);
        SaveGame.Instance.getKoburasEquipment().flag_directoryKEY = isOff ? EquippedKobura.Nothing : FileOf(flag);
        // Switching on keeps the kind of flag already worn and takes FLAG_MEMBER only if there is
        // none.
        worn.flag_KEY = isOff ? EquippedKobura.Nothing : worn.flag_KEY == EquippedKobura.Nothing ? "FLAG_MEMBER" : worn.flag_KEY;
        AvatarStyle.Current.Keep(worn);
        MenuAvatar.Show(World);
    }

    private static bool IsFlown(Flag flag) =>
        AvatarStyle.Current.Clothes().flag_KEY != EquippedKobura.Nothing && SaveGame.Instance.getKoburasEquipment().flag_directoryKEY == FileOf(flag);

    private void Show(Widget state)
    {
        _state.Children.Clear();
        _state.Children.Add(state);
    }
}
