/*
 * Checks the menus in which players spend or win points: skills, the prize wheel and runes, and
 * how menus behave without a server. Begin sets the edition and scripts the player and the goods;
 * a test then adds the reply for its own purchase or prize. Results are read from the static
 * loyalty points, from Skill and from the recorded requests. Several tests click twice or close a
 * screen early, since nothing may be paid twice or lost then.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy;
using Kobura.Game.Start;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class EconomyMenuTests : IDisposable
{
    private const string Goods = """{"goods":[{"Item":"ORDINARY_LOCKS","Price":7}],"points":0,"spins":0,"wheelTips":2}""";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// No replies are scripted, so each menu has to end its loading within thirty seconds and leave
    /// a usable button for another try.
    /// </summary>
    [Theory]
    [InlineData("welcome")]
    [InlineData("wheel")]
    [InlineData("runes")]
    [InlineData("skills")]
    [InlineData("extras")]
    [InlineData("bag")]
    [InlineData("loyalty")]
    public void Without_the_server_menus_say_so_and_offer_to_try_again(string screen)
    {
        _game.World.Interface.Open(screen);
        _game.World.Run(30f);
        Assert.True(_game.World.Interface.Find("action") is { IsUsable: true });
    }

    [Fact]
    public void A_skill_is_bought_once_and_kept()
    {
        Begin();
        _game.World.Interface.Open<SkillMenu>();
        _game.World.Run(0.5f);
        // Set after the menu has loaded, because the goods reply itself carries 0 points.
        AllStaticMemberVariable.PLAYER_LOYALTY = 500;
        _game.Web.Replies["subtractLoyalty"] = "OK†You can open now Ordinary Locks†3";
        _game.World.Interface.Click("buy-ORDINARY_LOCKS");
        _game.World.Interface.Click("buy-ORDINARY_LOCKS");
        _game.World.Interface.Click("yes");
        // The second click on the buy button may have opened another question. Answering that too
        // must not lead to a second purchase.
        if (_game.World.Interface.Find("yes") is not null)
        {
            _game.World.Interface.Click("yes");
        }

        _game.World.Run(0.5f);
        Assert.Single(_game.Web.Requests, static a => a["func"] == "subtractLoyalty");
        Assert.Equal((true, 3), (Skill.Locks.IsOwned, AllStaticMemberVariable.PLAYER_LOYALTY));
    }

    [Fact]
    public void A_skill_whose_purchase_was_answered_too_late_is_owned_all_the_same()
    {
        Begin();
        // The list's closing "}]" occurs once in Goods, so the replacement marks its single entry
        // as owned.
        _game.Web.Replies["getGoods"] = Goods.Replace("}]", ",\"IsOwned\":true}]", StringComparison.Ordinal);
        _game.World.Interface.Open<SkillMenu>();
        _game.World.Run(0.5f);
        Assert.True(Skill.Locks.IsOwned);
        Assert.Null(_game.World.Interface.Find("buy-ORDINARY_LOCKS"));
    }

    [Fact]
    public void The_prize_wheel_shows_what_the_server_has_drawn()
    {
        Begin();
        var screen = _game.World.Interface.Open<PrizeWheel>();
        _game.World.Run(0.5f);
        // 77 is the prize and 80 the new balance. The client shows both as given instead of adding
        // them up.
        _game.Web.Replies["addLoyalty"] = "OK†77†1†80";
        _game.World.Interface.Click("spin");
        _game.World.Run(20f);
        Assert.Equal(("Loyalty points won: 77", 80), (screen.Find<Label>("result").Text, AllStaticMemberVariable.PLAYER_LOYALTY));
        var wheel = screen.Find<FortuneWheel>();
        // Slots count from 1 and beads from 0, hence the subtraction.
        Assert.Equal("77", wheel.Beads[wheel.CurrentSlot - 1].Text);
    }

    [Fact]
    public void A_prize_is_kept_and_told_if_the_player_leaves_while_the_wheel_turns()
    {
        Begin();
        _game.World.Interface.Open<SelIntro>();
        var screen = _game.World.Interface.Open<PrizeWheel>();
        _game.World.Run(0.5f);
        _game.Web.Replies["addLoyalty"] = "OK†77†1†80";
        _game.World.Interface.Click("spin");
        Assert.True(_game.World.RunUntil(() => screen.Find<FortuneWheel>().IsTurning, 20f, 0.1f));
        // The prize is known once the wheel turns, but the balance waits until the wheel has
        // stopped or the screen is closed, so as not to give the result away.
        Assert.Equal(0, AllStaticMemberVariable.PLAYER_LOYALTY);
        screen.Close();
        _game.World.Run(0.5f);
        Assert.Equal(80, AllStaticMemberVariable.PLAYER_LOYALTY);
        // Closing early also asks the server once for a prize the player has not been told about.
        Assert.Single(_game.Web.Requests, static a => a["func"] == "getUntoldPrize");
    }

    [Fact]
    public void New_name_colours_are_sent_though_the_player_takes_a_rune_after_choosing_them()
    {
        Begin();
        _game.Web.Replies["getRuneTasks"] = """{"tasks":[{"Number":1,"Code":"RUNE_STORY"}]}""";
        _game.Web.Replies["getRunes"] = """{"jsonSymbols":[{"ID":1,"Symbol":"star"}]}""";
        _game.Web.Replies["unlockRune"] = "OK†1†Taken";
        _game.World.Interface.Open<SelIntro>();
        var screen = _game.World.Interface.Open<RuneMenu>();
        _game.World.Run(0.5f);
        _game.World.Interface.Click("Colours");
        screen.Find<ColorPicker>("color").Value = Color.FromHex("#123456");
        _game.World.Interface.Click("Tasks");
        // Taking a rune between choosing the colour and closing must not discard the unsent
        // colour, which goes out once in updateNameColors.
        _game.World.Interface.Click("take-RUNE_STORY");
        _game.World.Run(0.5f);
        screen.Close();
        Assert.Contains("#123456", Assert.Single(_game.Web.Requests, static a => a["func"] == "updateNameColors")["name_colors"], StringComparison.Ordinal);
    }

    private void Begin()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika"}""";
        _game.Web.Replies["getGoods"] = Goods;
    }
}
