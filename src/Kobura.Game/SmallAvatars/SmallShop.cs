using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Protocol.SmallAvatars;

namespace Kobura.Game.SmallAvatars;

/// <summary>What gold and gems buy, a roulette to win some, and how they are earned.</summary>
[Screen("small-shop")]
public sealed partial class SmallShop : SideMenu
{
    internal static readonly MenuDoor Way = new("small-shop", "Shop", "cart");

    [Listed(Order = 2)]
    private static readonly FooterTab Tab = new("You", Way, static () => AllStaticMemberVariable.BUILD_VW_or_YH);

    private ApiReply? _drawn;

    private Figure Figure => World.Get<Figure>();

    protected override string Title => Way.Title;

    protected override string Icon => Way.Icon;

    protected override void OnBuilt()
    {
        _spin.Clicked = Spin;
        _stop.Clicked = Stop;
        Figure.Changed += ShowBalance;
        ShowBalance();
        Load();
    }

    protected override void OnDestroy()
    {
        Figure.Changed -= ShowBalance;
        base.OnDestroy();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        if (_roulette.Turn(World.Time.RealDelta))
        {
            AudioManagerArchive.Instance.playAudioClick2();
        }
    }

    /// <summary>Whoever doesn't wait for the arrow is told at once.</summary>
    protected override void OnHidden()
    {
        if (_roulette.IsTurning && Interface.Screen<StartMenu>() is { } menu)
        {
            UntoldPrize.Tell(menu);
            Figure.Refresh(menu);
        }

        base.OnHidden();
    }

    private void Load() => AccountProfile.Ensure(this, _ => WebApi.Ask(this, "getShopItemsV2", null, reply =>
    {
        _rows.Children.Clear();
        if (Records.TryFromJson<ShopItems>(reply.Text) is { jsonShopItems.Count: > 0 } shop)
        {
            shop.jsonShopItems.ForEach(item => _rows.Children.Add(Row(item)));
        }
        else
        {
            _rows.Children.Add(BlankState.Failed("The server can't be reached.", Load));
        }
    }));

    private void Buy(ShopItem item, Widget pressed)
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        this.Send("unlockItem", pressed, reply =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(reply.Message, Roles.Success);
            AccountProfile.Load(this, _ => Load());
        }, [new("optionItem", item.optionItem)], explain: reply => reply == "NOT_ENOUGH" ? item.gemPurchaseTypeIcon == "gem" ? "You have too few gems" : "You have too little gold" : null);
    }

    private void Spin()
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        _won.Text = "";
        IAdverts.Usual.Show(World, () => this.Send("getSpinReward", _spin, reply =>
        {
            _drawn = reply;
            (_spin.Visible, _stop.Visible) = (false, true);
            _roulette.Start();
        }));
    }

    private void Stop()
    {
        if (_drawn is not { } drawn)
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioClickVW();
        (_drawn, _stop.Enabled) = (null, false);
        _roulette.StopAt(int.Parse(drawn[2], CultureInfo.InvariantCulture), () =>
        {
            UntoldPrize.Forget();
            AudioManagerArchive.Instance.playAudioSucess();
            _won.Text = drawn.Message;
            (_spin.Visible, _stop.Visible, _stop.Enabled) = (true, false, true);
            Figure.Refresh(this);
        });
    }

    private void ShowBalance() => (_gold.Text, _gems.Text, _surprises.Text) =
        (Currency.Gold.Text(Figure.Gold), Currency.Gems.Text(Figure.Gems), $"<icon=gift> {Figure.Number("vw_surprise")}");
}
