/*
 * Draws a small text over the game with the scene name, frame time, memory, object counts and the
 * player's position. Show adds or closes the screen, and OnFrame writes the text anew about twice
 * a second.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Start;

/// <summary>Shows measurements in front of the game, for reports of places where it runs slowly.</summary>
public sealed class WorldNumbers : Screen
{
    private const float UpdateSeconds = 0.5f;
    private readonly Label _text = new() { Name = "numbers", Verbatim = true, Bold = true, TextSize = 13f, Color = Color.White, OutlineColor = MotionTextColors.DarkOutline };
    /// <summary>
    /// Begins at the full interval, so the first frame already fills the label.
    /// </summary>
    private float _secondsSinceUpdate = UpdateSeconds;

    public override ScreenKind Kind => ScreenKind.Hud;

    public override int Order => 301;

    /// <summary>
    /// Looks for an open screen first: switching on twice adds no second one, and switching off
    /// with none open does nothing.
    /// </summary>
    public static void Show(World world, bool on)
    {
        var shown = world.Interface.Screen<WorldNumbers>();
        if (on && shown is null)
        {
            world.KeptScene.Add("WorldNumbers").Add<WorldNumbers>();
        }
        else if (!on)
        {
            shown?.Close();
        }
    }

    protected override Widget Build()
    {
        (_text.Anchor, _text.Margin) = (Anchor.Left, new Edges(8f, 0f, 0f, 0f));
        return _text;
    }

    protected override void OnFrame(float seconds)
    {
        _secondsSinceUpdate += World.Time.RealDelta;
        if (_secondsSinceUpdate < UpdateSeconds)
        {
            return;
        }

        _secondsSinceUpdate = 0f;
        var at = Avatar.Own(World)?.Transform.Position ?? default;
        // The time is that of the current frame, not an average: 0.016 s shows as 16 ms. The shift
        // by 20 divides by 1,048,576, so 300,000,000 bytes show as 286 MB. Without an avatar the
        // position reads as zeros.
        _text.Text = $"{World.ActiveScene.Name}\n{World.Time.RealDelta * 1000f:0} ms a picture, {GC.GetTotalMemory(false) >> 20} MB\n"
            + $"{World.Live<MeshRenderer>().Count} meshes, {World.Live<Collider>().Count} colliders, {World.Live<Person>().Count} people\n"
            + $"{at.X:0.0} / {at.Y:0.0} / {at.Z:0.0}";
    }
}
