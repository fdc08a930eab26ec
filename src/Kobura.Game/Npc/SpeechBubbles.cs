/*
 * Shows spoken lines and stickers as bubbles over people's heads. The static methods end in Show,
 * which drops what the listener is too far away to hear, and Put, which keeps one bubble per
 * person in _bubbles. Each late frame then removes ended bubbles, sets opacity and position,
 * raises those that overlap and finally pushes them clear of other parts of the interface. A
 * bubble's Shift is measured from the bottom centre of the window, so higher places have a more
 * negative Y.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Minigames;
using Kobura.Game.Multiplayer;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

[PartOf(Home.Map)]
[Screen("speech-bubbles")]
public sealed partial class SpeechBubbles : Screen
{
    public const float EarshotMetres = 8f;

    private const float LeastBubbleSeconds = 5f;

    private const float BaseReadingSeconds = 2f;

    private const float SecondsPerLetter = 0.05f;

    private const float FadeSeconds = 0.2f;

    private const float BubbleAboveHeadMetres = 0.42f;

    // In units of the interface.
    private const float GapAroundBubble = 6f;

    // A tiny gap, since rounding must not make two bubbles overlap.
    private const float Hair = 0.01f;

    /// <summary>Reading time of a sticker, as a number of letters.</summary>
    private const int StickerLetters = 60;

    private readonly List<(SceneObject Who, Widget Bubble, double Begins, double Ends)> _bubbles = [];
    /// <summary>
    /// Obstacles for RaiseOverlapping, which refills the list on each run and adds every bubble
    /// that it has placed.
    /// </summary>
    private readonly List<Rect> _takenAreas = [];

    /// <summary>
    /// Refilled each late frame with the areas of the interface, then with each visible bubble once
    /// it is placed, so later bubbles avoid earlier ones.
    /// </summary>
    private readonly List<Rect> _forbiddenAreas = [];

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Texts that the player must read, such as a question, cover the bubbles.</summary>
    public override int Order => -1;

    public static void Say(SceneObject who, string text)
    {
        if (!Person.CanBeMet(who))
        {
            return;
        }

        // The chirps get the text before Show checks the distance, so they don't depend on whether
        // a bubble appears.
        who.GetOrAdd<Chirps>().Say(text);
        string said = Speakers.Text(text);
        // The longer of the given and the converted text sets the reading time.
        Show(who, () => MakeBubble(said), Math.Max(text.Length, said.Length));
    }

    /// <summary>Says nothing while another person says the same line.</summary>
    public static void Remark(SceneObject who, string text)
    {
        // Bubbles hold the converted text, so the line must be converted before it can be
        // compared.
        string said = Speakers.Text(text);
        // Comparing with true lets a missing screen count as no repeat. The speaker's own bubble
        // is left out, so a person can say the same line again.
        if (who.World.Interface.Screen<SpeechBubbles>()?._bubbles.Exists(b => b.Who != who && b.Bubble.Children is [Label label] && label.Text == said) != true)
        {
            Say(who, text);
        }
    }

    public static bool IsSpeaking(SceneObject who) => who.World.Interface.Screen<SpeechBubbles>()?._bubbles.Exists(b => b.Who == who) == true;

    /// <summary>
    /// Unlike IsSpeaking, this is false while the bubble is hidden or still mostly faded.
    /// </summary>
    public static bool IsBubbleVisible(SceneObject who) => who.World.Interface.Screen<SpeechBubbles>()?._bubbles.Exists(b => b.Who == who && b.Bubble.Opacity > 0.5f) == true;

    public static void SayRich(SceneObject who, string text)
    {
        // The chirps get the text without its markup; the bubble needs the markup to draw it.
        who.GetOrAdd<Chirps>().Say(RichText.Plain(text));
        Show(who, () => MakeBubble(text, isRich: true), text.Length);
    }

    public static void ShowSticker(SceneObject who, int number) => Show(who, () => MakeSticker(number), StickerLetters);

    /// <summary>
    /// While the camera watches somebody, that person's ears count instead of the player's own.
    /// Null when there is neither, and then Show shows nothing.
    /// </summary>
    public static SceneObject? Listener(World world) =>
        world.First<WatchCamera>() is { Whom: { IsDestroyed: false } watched } ? watched : Avatar.Own(GameState.World)?.Object;

    /// <summary>
    /// Takes a function, so no widget is made for words that nobody hears.
    /// </summary>
    private static void Show(SceneObject who, Func<Widget> make, int letters)
    {
        if (Listener(who.World) is { } listener
            && Vector3.Distance(listener.Transform.Position, who.Transform.Position) < EarshotMetres
            && who.World.Interface.Screen<SpeechBubbles>() is { } bubbles)
        {
            bubbles.Put(who, make(), letters);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        Root.Visible = Interface.Screen<MapHud>() is not { Mode: HudMode.Hidden } && World.First<FirstSight>() is null && World.First<GameField>()?.OwnRound?.SeesNothing != true;
        double now = World.Time.Now;
        // Runs backwards because RemoveAt moves the later entries down.
        for (int i = _bubbles.Count - 1; i >= 0; i--)
        {
            var (who, bubble, begins, ends) = _bubbles[i];
            if (now >= ends || who.IsDestroyed)
            {
                bubble.Remove();
                _bubbles.RemoveAt(i);
            }
            else if ((World.First<WatchCamera>()?.Object.Get<Camera>() ?? UIOptions.Instance.mainCamera1) is { } view)
            {
                // The width is zero until the bubble has been laid out, and it stays hidden until
                // then. The nearer of start and end sets the fade: 0.1 seconds after the start
                // gives 0.1 / 0.2 = 0.5.
                bubble.Opacity = bubble.Area.Width > 0f && CanSee(view, who) ? (float)Math.Clamp(Math.Min(now - begins, ends - now) / FadeSeconds, 0d, 1d) : 0f;
                // Must follow the line above, since it can only keep that opacity or set it to
                // zero. It also resets Shift to the head, so the corrections below start afresh
                // each frame.
                Place(bubble, view, who);
            }
        }

        // Needs the positions from Place, and comes before ShiftInsideWindow, which has the last
        // word on where a bubble stands.
        RaiseOverlapping();
        _forbiddenAreas.Clear();
        Rect?[] signs =
        [
            .. Interface.Screens.OfType<ICornerCard>().Select(static s => s.Covered),
            Interface.Screen<MapHud>()?.Covered, Interface.Screen<ActionBar>()?.CoveredArea, Interface.Screen<PromptLabel>()?.Covered,
            Interface.Screen<InvitationCard>()?.Covered,
        ];
        // OfType drops the nulls, which stand for screens that aren't there or cover nothing.
        _forbiddenAreas.AddRange(signs.OfType<Rect>());
        _forbiddenAreas.AddRange(Interface.NoticeAreas);
        _forbiddenAreas.AddRange(Interface.Screen<MotionTextCanvas>()?.TextAreas ?? []);
        foreach (var (_, bubble, _, _) in _bubbles)
        {
            bubble.Shift = ShiftInsideWindow(bubble);
            if (bubble.Opacity > 0f)
            {
                _forbiddenAreas.Add(AreaOf(bubble, bubble.Shift));
            }
        }
    }

    private Vector2 ShiftInsideWindow(Widget bubble)
    {
        var (room, size) = (Interface.Size, bubble.Area.Size);
        // How far the bubble may go to either side: 200 wide in a window of 1000 gives 400 - 6 =
        // 394. The floor of zero matters for a bubble wider than the window, as Clamp throws when
        // its minimum is above its maximum.
        float side = MathF.Max(0f, ((room.X - size.X) / 2f) - GapAroundBubble);
        var shift = new Vector2(Math.Clamp(bubble.Shift.X, -side, side), Math.Clamp(bubble.Shift.Y, MathF.Min(0f, size.Y + GapAroundBubble - room.Y), 0f));
        foreach (var taken in _forbiddenAreas)
        {
            shift += WayOut(AreaOf(bubble, shift), taken.Grown(GapAroundBubble));
        }

        return shift;
    }

    private Vector2 WayOut(Rect words, Rect taken)
    {
        if (!taken.Touches(words))
        {
            return default;
        }

        var window = Interface.Size;
        // The shortest pushes that clear the area to the right, to the left, downwards and
        // upwards.
        Vector2[] ways = [new(taken.Right - words.X, 0f), new(taken.X - words.Right, 0f), new(0f, taken.Bottom - words.Y), new(0f, taken.Y - words.Bottom)];
        // Only ways that stay inside the window count. False sorts before true, so a way that ends
        // in a free place wins, and then the shorter one. If none is left, the default is a zero
        // vector and the bubble stays.
        return ways.Where(w => words.Moved(w) is { X: >= 0f, Y: >= 0f } there && there.Right <= window.X && there.Bottom <= window.Y)
            .OrderBy(w => _forbiddenAreas.Any(f => f.Touches(words.Moved(w)))).ThenBy(static w => w.LengthSquared()).FirstOrDefault();
    }

    private void RaiseOverlapping()
    {
        // The lowest bubble comes first and so tends to keep its place, while higher ones move up
        // out of its way.
        _bubbles.Sort(static (a, b) => b.Bubble.Shift.Y.CompareTo(a.Bubble.Shift.Y));
        _takenAreas.Clear();
        foreach (var sign in new[] { Interface.Screen<PromptLabel>()?.Covered, Interface.Screen<QuestHud>()?.SignArea }.OfType<Rect>())
        {
            _takenAreas.Add(sign.Grown(GapAroundBubble));
        }

        _takenAreas.AddRange(Interface.Screen<PlayerNames>()?.Covered ?? []);
        foreach (var (_, bubble, _, _) in _bubbles.Where(static b => b.Bubble.Opacity > 0f))
        {
            // Above one obstacle there may be another, so this repeats until the bubble is free or far above the window.
            var area = AreaOf(bubble, bubble.Shift);
            for (int i = _takenAreas.FindIndex(t => t.Touches(area)); i >= 0 && area.Bottom > -Interface.Size.Y; i = _takenAreas.FindIndex(t => t.Touches(area)))
            {
                // The bottom ends just above the obstacle: with its top at 300 and a bubble 40
                // high, Y becomes 259.99. Each step goes upwards, so the loop can't swing between
                // two obstacles.
                area = area with { Y = _takenAreas[i].Y - area.Height - Hair };
            }

            // Turns the area back into a shift, the reverse of what AreaOf does for Y.
            bubble.Shift = bubble.Shift with { Y = area.Bottom - Interface.Size.Y };
            _takenAreas.Add(area.Grown(GapAroundBubble));
        }
    }

    /// <summary>
    /// Computes where the bubble would be with a given shift, before the layout moves it. In a
    /// window of 1000 by 600, a bubble of 200 by 50 shifted by (100, -300) starts at (500, 250).
    /// </summary>
    private Rect AreaOf(Widget bubble, Vector2 shift)
    {
        var (room, size) = (Interface.Size, bubble.Area.Size);
        return new Rect((room.X / 2f) + shift.X - (size.X / 2f), room.Y + shift.Y - size.Y, size.X, size.Y);
    }

    private void Put(SceneObject who, Widget bubble, int letters)
    {
        // New words replace the person's old bubble, even if it hasn't been read to the end.
        int old = _bubbles.FindIndex(b => b.Who == who);
        if (old >= 0)
        {
            _bubbles[old].Bubble.Remove();
            _bubbles.RemoveAt(old);
        }

        // Hidden at first, as size and place aren't known until a late frame has dealt with it.
        bubble.Opacity = 0f;
        Root.Children[0].Children.Add(bubble);
        double now = World.Time.Now;
        // 100 letters stay for 2 + 5 = 7 seconds. Up to 60 letters, which is also the value for a
        // sticker, the least time of 5 seconds holds.
        _bubbles.Add((who, bubble, now, now + Math.Max(LeastBubbleSeconds, BaseReadingSeconds + (letters * SecondsPerLetter))));
    }

    /// <summary>
    /// Measured from the camera, not from the listener, hence the wider limit of 12 metres.
    /// </summary>
    private bool CanSee(Camera view, SceneObject who) =>
        Vector3.Distance(view.Transform.Position, who.Transform.Position) < EarshotMetres * 1.5f
        && view.Object.Get<ClearView>()?.Hides(who) != true && !Disguise.IsInvisible(who)
        && World.IsInSight(view.Transform.Position, Person.HeadPosition(who));

    private void Place(Widget bubble, Camera view, SceneObject who)
    {
        var size = Interface.Size;
        var at = view.ToView(Person.HeadPosition(who) + new Vector3(0f, BubbleAboveHeadMetres, 0f), size.X / size.Y);
        // The point above the head must be in front of the camera and between the left and right
        // edges. Vertically the person counts: the head not below the window and the feet not
        // above it. So a bubble over the top edge still shows, and ShiftInsideWindow brings it in.
        bool isSeen = at is { Z: > 0f, X: > 0f and < 1f }
            && view.ToView(Person.HeadPosition(who), size.X / size.Y).Y < 1f && view.ToView(who.Transform.Position, size.X / size.Y) is not { Z: > 0f, Y: < 0f };
        bubble.Opacity = isSeen ? bubble.Opacity : 0f;
        // The bottom centre, (0.5, 1), gives no shift. In a window of 1000 by 600, (0.6, 0.4)
        // gives (100, -360).
        bubble.Shift = new Vector2((at.X - 0.5f) * size.X, (at.Y - 1f) * size.Y);
    }
}
