/*
 * Runs the shop for small avatars, where goods cost gold or gems and a wheel gives out prizes.
 * Load fetches the goods, and a purchase goes from Offer, which asks the player, to Buy, which
 * asks the server and reloads the profile. Spin fetches the prize before the wheel starts, and
 * Stop merely leads the arrow to it. _drawnPrize holds that answer between the two. OnFrame drives
 * the wheel and closes the shop when a fight begins.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Game.Economy.Bag;
using Kobura.Game.Island;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

[Screen("small-shop")]
public sealed partial class SmallShop : SideMenu
{
    /// <summary>
    /// Stands above Tab, whose initialiser reads it; static fields are set in textual order.
    /// </summary>
    internal static readonly MenuDoor Entrance = new("small-shop", "Shop", "coin");

    [Listed(Order = 2)]
    private static readonly FooterTab Tab = new("You", Entrance, static () => EditionHas.SmallFigures);

    [Listed(Order = 1)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon)
    {
        Name = Entrance.Screen,
        Visible = pause.World.First<Invasion>() is not null && pause.World.Get<Islands>().Selected == Islands.Mushrooms,
    });

    /// <summary>
    /// Null unless a prize is drawn and the player has yet to press Stop.
    /// </summary>
    private ApiReply? _drawnPrize;
    private bool _wasFightOn;

    private Figure Figure => World.Get<Figure>();

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override void OnBuilt()
    {
        // Taken at the start, so that a shop opened during a fight isn't closed at once.
        _wasFightOn = IsFightOn;
        _spin.Clicked = Spin;
        _stop.Clicked = Stop;
        Figure.Changed += ShowBalance;
        ShowBalance();
        Load();
    }

    protected override void OnDestroy()
    {
        // Without this, Figure would go on calling a destroyed screen.
        Figure.Changed -= ShowBalance;
        base.OnDestroy();
    }

    private bool IsFightOn => World.First<Invasion>() is { MonstersInPlay: > 0 } || Avatar.Own(World)?.Object.Get<Swordplay>() is { IsFighting: true };

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Reacts to the start of a fight, not to one that goes on. The pause menu is closed too,
        // if it is open.
        if (IsFightOn && !_wasFightOn)
        {
            Interface.Screen<PauseMenu>()?.Close();
            Close();
            return;
        }

        _wasFightOn = IsFightOn;
        // Turn comes first because it must move the wheel even while another tab hides it; IsShown
        // then decides about the click alone.
        if (_roulette.Turn(World.Time.RealDelta) && _roulette.IsShown)
        {
            AudioManagerArchive.Instance.playAudioClick2();
        }
    }

    protected override void OnHidden()
    {
        // A turning wheel means that the prize is drawn but the player hasn't been told. A screen
        // that stays open takes over the message and the refresh: the start menu if there is one,
        // otherwise the map's display.
        if (_roulette.IsTurning && (Interface.Screen<StartMenu>() ?? (Screen?)Interface.Screen<MapHud>()) is { } stays)
        {
            UntoldPrize.Tell(stays);
            Figure.Refresh(stays);
        }

        base.OnHidden();
    }

    /// <summary>
    /// The old rows stay until the answer is there. An answer that can't be read or has no goods
    /// leads to a notice that can run Load again.
    /// </summary>
    private void Load() => AccountProfile.Ensure(this, _ => WebApi.Ask(this, "getShopItemsV2", null, reply =>
    {
        _rows.Children.Clear();
        if (Records.TryFromJson<ShopItems>(reply.Text) is { jsonShopItems.Count: > 0 } shop)
        {
            shop.jsonShopItems.ForEach(item => _rows.Children.Add(Row(item)));
        }
        else
        {
            _rows.Children.Add(BlankState.Failed(Load));
        }
    }));

    /// <summary>
    /// Asks before buying: with 120 gold and a price of 50, the player reads that 70 are left.
    /// </summary>
    internal static void Offer(World world, string title, Currency paid, int price, Action buy)
    {
        int left = (paid == Currency.Gems ? Figure.Gems : Figure.Gold) - price;
        if (left < 0)
        {
            // The server refuses, and its answer tells the player why.
            buy();
        }
        else
        {
            string told = paid == Currency.Gems ? $"It costs {price} gems, and you keep {left}." : $"It costs {price} gold, and you keep {left}.";
            world.Interface.Ask(title, told, "Buy it", buy, "Not yet").DefaultsToNo = true;
        }
    }

    internal static void Buy(Component owner, string item, Action<bool> done) => WebApi.Ask(owner, "unlockItem", [new("optionItem", item)], reply =>
    {
        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playAudioSucess();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioFail();
        }

        owner.World.Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, reply.IsOk ? Roles.Success : Roles.Failure);
        if (reply.IsOk)
        {
            // done waits for the profile, so that the caller goes on with the state after the
            // purchase.
            AccountProfile.Load(owner, _ => done(true));
        }
        else
        {
            // The purchase may have succeeded although its answer got lost.
            owner.World.Get<Figure>().Refresh(owner);
            done(false);
        }
    });

    private void Buy(ShopItem item, Widget pressed)
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Keeps a second press from buying twice while the answer is awaited.
        pressed.Enabled = false;
        Buy(this, item.optionItem, isBought =>
        {
            pressed.Enabled = true;
            if (isBought && item.levelMax == 0)
            {
                // Surprises wait in the bag to be opened.
                BagMenu.Show(World, this);
            }
            else if (isBought)
            {
                Load();
                // item still holds the level from before the purchase, so its next uniform is the
                // one just bought.
                if (UniformOf(item) is { } uniform)
                {
                    Interface.Ask(uniform.name, "It hangs in Looks now", "Wear it", () => Wear(uniform.key), "Not yet");
                }
            }
        });
    }

    private void Wear(string uniform)
    {
        // Starts from the current clothes, so that the uniform alone changes.
        var worn = AvatarStyle.Current.Clothes();
        worn.uniform_KEY = uniform;
        MenuAvatar.Wear(World, worn);
    }

    /// <summary>
    /// The prize is requested when the advert calls back, and the wheel starts when the answer
    /// arrives.
    /// </summary>
    private void Spin()
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        _won.Text = "";
        IAdverts.Usual.Show(World, () => this.Send("getSpinReward", _spin, reply =>
        {
            _drawnPrize = reply;
            (_spin.Visible, _stop.Visible) = (false, true);
            _roulette.Start();
        }));
    }

    private void Stop()
    {
        // Nothing to stop without a drawn prize. It is cleared below, so a second press ends here.
        if (_drawnPrize is not { } drawn)
        {
            return;
        }

        AudioManagerArchive.Instance.playAudioClickVW();
        (_drawnPrize, _stop.Enabled) = (null, false);
        // The third value of the answer is the field, counted from 1 as StopAt expects.
        _roulette.StopAt(int.Parse(drawn[2], CultureInfo.InvariantCulture), () =>
        {
            // Marked once the arrow rests. If the shop is hidden earlier, IsTurning is still true
            // and OnHidden tells the prize.
            UntoldPrize.MarkAsTold();
            AudioManagerArchive.Instance.playAudioSucess();
            _won.Text = drawn.Message;
            (_spin.Visible, _stop.Visible, _stop.Enabled) = (true, false, true);
            Figure.Refresh(this);
        });
    }

    /// <summary>
    /// Runs once when the screen is built and again whenever Figure reports a change.
    /// </summary>
    private void ShowBalance() => (_gold.Text, _gems.Text, _surprises.Text) =
        (Currency.Gold.Text(Figure.Gold), Currency.Gems.Text(Figure.Gems), $"<icon=gift> {Figure.Number("vw_surprise")}");
}
