/*
 * This menu earns unlock points, by adverts or by converting spins, and spends them on special
 * unlocks. Its actions, apart from the renaming, run through Do, which sends the request, applies
 * the effect, tells the result and loads the goods again. That reload brings the screen up to
 * date, so nothing is counted locally.
 */
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

[Screen("extras")]
[MenuDoor("Special unlocks", "unlock", "Things that nobody else has yet", Order = 45, Group = MenuGroup.Prizes)]
public sealed partial class ExtraMenu : SideMenu
{
    protected override string Title => "Special unlocks";

    protected override string Icon => "unlock";

    protected override void OnBuilt()
    {
        _earn.Clicked = Earn;
        _convert.Clicked = Convert;
        _rename.Clicked = Rename;
        // The Enter key in the field does the same as the button.
        _letter.Entered = _ => Rename();
        Load();
    }

    private void Load()
    {
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        // The goods are asked for only after the account is there. Null goods hide the content and
        // offer Load again.
        AccountProfile.Ensure(this, _ => ShopGoods.Load(this, goods =>
        {
            _state.Children.Clear();
            _content.Visible = goods is not null;
            if (goods is null)
            {
                _state.Children.Add(BlankState.Failed(Load));
            }
            else
            {
                Show(goods);
            }
        }));
    }

    private void Earn()
    {
        // The point is requested from the advert's callback, not when the button is pressed.
        IAdverts.Usual.Show(World, () => Do("addRewardedPoint", _earn));
    }

    private void Convert()
    {
        Do("convertSpinsToPoints", _convert);
    }

    private void Buy(Extra extra, int price, Widget pressed)
    {
        Interface.Ask(
            "Unlock this?", $"It costs {price} unlock points and stays yours.", "Unlock it",
            () => Do("unlockExclusive", pressed, extra.Take, new ExtraParam("exclusive", extra.Item)), "Not yet");
    }

    /// <summary>
    /// The effect in done comes before Load, so the screen is rebuilt with the unlock already in
    /// force.
    /// </summary>
    private void Do(string func, Widget pressed, Action? done = null, params ExtraParam[] fields) => this.Send(func, pressed, reply =>
    {
        done?.Invoke();
        AudioManagerArchive.Instance.playAudioSucess();
        Interface.Notice(reply.Message, Roles.Success);
        Load();
    }, fields);

    private void Rename()
    {
        this.Send("updateUsernameExclsuive", _rename, reply =>
        {
            // The name comes from the reply, not from the field, and both copies are set together
            // so that they agree.
            AllStaticMemberVariable.basicUser!.userName = AllStaticMemberVariable.MP_PLAYERS_USER_NAME = reply[1];
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("Username has been updated", Roles.Success);
        }, [new("user_name", _letter.Text.Trim())], static status => status == "USERNAME_EXISTS" ? "Username already exists" : null);
    }
}
