/*
 * Puts a tool into a player's hands for a game and tells the game where each blow lands. Use
 * starts a swing and the routine Land, which calls struck after a delay. Waking equips the avatar
 * and destroying the component undoes that, so its lifetime is the time the tool is held.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <param name="tool">The tool's key in the table "equipment".</param>
internal sealed class GameTool(string tool, string does, Action<Vector3> struck, bool runs = false) : Component, IInHands
{
    /// <summary>
    /// Must stay longer than LandingSeconds, so that one blow has landed before the next swing can
    /// begin.
    /// </summary>
    public const float SwingPauseSeconds = 0.62f;

    private const float LandingSeconds = 0.36f;

    private readonly (string, string)[] _keys = runs ? [("Strike", does), ("Run", "Run")] : [("Strike", does)];

    private double _nextSwing;

    public Vector3 Aim => Transform.Position + (Transform.Forward * 0.85f);

    public bool IsSwinging { get; private set; }

    /// <summary>
    /// When set, holding the key isn't enough: Use swings only in a frame in which Strike was newly
    /// pressed.
    /// </summary>
    public bool NeedsNewPress { get; set; }

    int IInHands.Rank => 40;

    IReadOnlyList<(string Action, string Text)> IInHands.Keys => _keys;

    bool IInHands.GoesOn => true;

    void IInHands.Use()
    {
        if (World.Time.Now >= _nextSwing && (!NeedsNewPress || World.Input.WasPressed("Strike")))
        {
            _nextSwing = World.Time.Now + SwingPauseSeconds;
            Object.Get<ThirdPersonCharacter>()?.m_Action = true;
            PartySounds.Play("PickAxeWhoosh");
            IsSwinging = true;
            StartRoutine(Land());
        }
    }

    // The player can't put the tool down. The game removes it.
    void IInHands.PutDown()
    {
    }

    protected override void OnWake()
    {
        Object.Get<TakenUp>()?.Take(tool);
        Object.Get<ThirdPersonCharacter>()?.m_EquippedWithKatana = true;
    }

    protected override void OnDestroy()
    {
        Object.Get<TakenUp>()?.Take("");
        Object.Get<ThirdPersonCharacter>()?.m_EquippedWithKatana = false;
    }

    private IEnumerable<Wait> Land()
    {
        yield return Wait.Seconds(LandingSeconds);
        IsSwinging = false;
        // Aim is read now and not at the key press, so a player who runs or turns during the swing
        // hits where they are facing at the end.
        struck(Aim);
    }
}
