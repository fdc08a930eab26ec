/*
 * Shows level, experience, friendship, fun, stock and the countdowns to the gifts, and lets the
 * player collect gifts or use a heart. OnBuilt shows what is already known, then has the profile
 * ensured and refreshed; Show runs again whenever Figure raises Changed. OnFrame handles only what
 * time alone alters, the clocks and the collect button.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Start;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

[Screen("small-gifts")]
public sealed partial class GiftsMenu : SideMenu
{
    internal static readonly MenuDoor Entrance = new("small-gifts", "Gifts", "gift");

    [Listed(Order = 1)]
    private static readonly FooterTab Tab = new("Progress", Entrance, static () => EditionHas.SmallFigures);

    /// <summary>
    /// Read through the global world, as this static count has no menu to ask.
    /// </summary>
    [Listed]
    private static readonly DoorCount Waiting = new("small-gifts", static () => GameState.World.Get<Figure>().ReadyGifts.Count);

    // A heart fills friendship up to 1000. It would be wasted on a friendship that is nearly full.
    private const long MostFriendshipForHeart = 900;

    private Figure Figure => World.Get<Figure>();

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override void OnBuilt()
    {
        _heart.Clicked = UseHeart;
        _collect.Clicked = () => GiftClaims.Collect(this, _collect);
        // Figure belongs to the world and outlives this menu, so OnDestroy must unsubscribe, or
        // Show would be called on a destroyed screen.
        Figure.Changed += Show;
        Show();
        AccountProfile.Ensure(this, _ => Figure.Refresh(this));
    }

    protected override void OnDestroy()
    {
        Figure.Changed -= Show;
        base.OnDestroy();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        foreach (var (gift, left) in _clocks)
        {
            // Counts down from the last reply without asking the server again.
            int wait = Figure.SecondsLeft(gift.Field);
            left.Text = wait == 0 ? TranslationManager.Instance.Translate("GET") : GiftClaims.ClockText(wait);
        }

        _collect.Visible = Figure.ReadyGifts.Count > 0;
    }

    private void UseHeart()
    {
        AudioManagerArchive.Instance.playAudioClickVW();
        // Decided here before anything is sent, so no heart is spent. Exactly 900 still goes
        // through.
        if (Figure.Number("vw_c_love") > MostFriendshipForHeart)
        {
            Interface.Notice("Friendship is full. Keep the heart for later");
            return;
        }

        // On success the numbers are fetched anew, and Changed then redraws the bars. A status
        // other than NOT_ENOUGH gets null, meaning no text of its own from here.
        this.Send("healthRecover", _heart, reply =>
        {
            Interface.Notice(reply.Message, Roles.Success);
            VoiceDLManager.Instance.playRole("thankyou");
            Figure.Refresh(this);
        }, [new("recovery", "Love")], explain: static status => status == "NOT_ENOUGH" ? "You have no hearts left" : null);
    }

    private void Show()
    {
        // next is at least one above from, so the bar never divides by zero, even when the profile
        // is missing and all three are 0. From 100 to 300 with 150 reached, the bar stands at
        // 50/200 = 0.25.
        long from = Figure.Number("vw_expBefore"), next = Math.Max(from + 1, Figure.Number("vw_expNext")), now = Figure.Number("vw_exp");
        _level.Text = $"Level {Figure.Level}";
        (_experience.Text, _bar.Value) = ($"{now}/{next}", (now - from) / (float)(next - from));
        _bonus.Text = $"Experience: +{Figure.Number("vw_c_multiplikator")}%";
        // Comes from the save game and not from the profile, and is hidden while it is 0.
        int told = SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp;
        (_quests.Text, _quests.Visible) = ($"Quests and photos: {told} Exp. (not for the level)", told > 0);
        Fill(_friendship, "love");
        Fill(_fun, "fun");
        _heart.Text = Figure.Number("vw_love").ToString(CultureInfo.CurrentCulture);
        // The kind's name after "vw_" must be a field of the profile; otherwise the stock reads 0.
        _stock.Children.Set(
            [.. StockKind.All.Select(static kind =>
                new Label($"<icon={kind.Icon}> {Figure.Number("vw_" + kind.Name)}") { Rich = true, Verbatim = true, Tip = kind.Description, Wrap = false })]);
    }

    private static void Fill(ProgressBar bar, string need)
    {
        // A full bar is 1000, so 650 fills 0.65 of it. The tip adds the value of the matching
        // "vw_s_" field as a minus.
        long value = Figure.Number("vw_c_" + need), missing = Figure.Number("vw_s_" + need);
        (bar.Value, bar.Tip) = (value / 1000f, $"{value} (-{missing})");
    }
}
