using Kobura.Engine;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Player;

/// <summary>Shows new players the keys, two at a time. Each stays until it was tried; after the last it goes away for good.</summary>
[Screen("first-steps")]
public sealed partial class FirstSteps : Screen
{
    private const float Fading = 0.8f;

    // What has been tried stays this long with its tick, then the next lesson takes its place.
    private const float Praise = 0.9f;
    private const int AtOnce = 2;

    // Those that a gamepad does with its sticks.
    private const int Walking = 0;
    private const int Looking = 1;

    // What may be done by several actions counts as one.
    private static readonly (string Text, string[] Actions)[] Lessons =
    [
        ("Walk", ["WalkAhead", "WalkLeft", "WalkBack", "WalkRight"]),
        ("Look around", ["TurnView"]),
        ("Run", ["Run"]),
        ("Jump", ["Jump"]),
        ("Sit, open, talk", ["Use"]),
    ];

    // Kept, as the next map may come before the last lesson.
    private readonly List<int> _learned = SaveGame.Instance.newJSON.jsonConfig.triedKeys;
    private readonly float[] _praise = new float[Lessons.Length];
    private float _left = Fading * 2f;
    private bool _showsPad;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>Opens it in the first map that a player ever enters.</summary>
    public static void Offer(World world)
    {
        if (!SaveGame.Instance.newJSON.jsonConfig.knowsTheKeys)
        {
            world.Interface.Open<FirstSteps>();
        }
    }

    protected override void OnFrame(float seconds)
    {
        // Who rides or sits with others has other keys.
        Root.Visible = Interface.Screen<MapHud>() is { IsWhole: true } && Interface.Top is null && Engagements.OwnCan(Bars.Posture);
        if (!Root.Visible)
        {
            return;
        }

        if (_showsPad != World.Input.UsesGamepad)
        {
            NameKeys();
        }

        for (int i = 0; i < Lessons.Length; i++)
        {
            if (!_learned.Contains(i) && HasDone(i))
            {
                _learned.Add(i);
                _praise[i] = _rows[i].Visible ? Praise : 0f;
                Tick(i);
            }

            _praise[i] -= seconds;
        }

        ShowNext();

        _left -= _learned.Count == Lessons.Length ? seconds : 0f;
        Root.Opacity = Math.Clamp(_left / Fading, 0f, 1f);
        if (_left <= 0f)
        {
            SaveGame.Instance.newJSON.jsonConfig.knowsTheKeys = true;
            SaveGame.Instance.autoSaveReturn();
            Close();
        }
    }

    private void ShowNext()
    {
        int shown = 0;
        for (int i = 0; i < Lessons.Length; i++)
        {
            _rows[i].Visible = shown < AtOnce && (!_learned.Contains(i) || _praise[i] > 0f);
            shown += _rows[i].Visible ? 1 : 0;
        }
    }

    private bool HasDone(int lesson)
    {
        var input = World.Input;
        return lesson switch
        {
            Walking => input.Axis("Vertical") != 0f || input.Axis("Horizontal") != 0f,
            Looking => input.Axis("Look.X") != 0f || input.Dragged("TurnView").X != 0f,
            _ => input.WasPressed(Lessons[lesson].Actions[0]),
        };
    }
}
