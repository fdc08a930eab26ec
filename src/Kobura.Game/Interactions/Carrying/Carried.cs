/*
 * Keeps a fainted person in the carrier's arms until this component is destroyed. Waking switches
 * off the person's own movement, each late frame copies the cradled place from the carrier, and
 * destruction lays the person down and ends the carrier's engagement.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Interactions;

/// <summary>A fainted person in a player's arms.</summary>
public sealed class Carried : Component
{
    private const float LayDownMetres = 0.6f;

    private ThirdPersonCharacter _body = null!;

    public required SceneObject By { get; init; }

    protected override void OnWake()
    {
        _body = Object.Get<ThirdPersonCharacter>()!;
        Rest(true);
    }

    protected override void OnLateFrame(float seconds)
    {
        if (By.IsDestroyed)
        {
            Destroy();
            return;
        }

        // Cleared again on each late frame, so that a faint set meanwhile doesn't last while the
        // person is carried.
        _body.m_Die = false;
        var (at, turn) = Carrying.Cradled.Place(By, Object);
        Transform.SetPositionAndRotation(at, turn);
    }

    protected override void OnDestroy()
    {
        if (Object.IsDestroyed)
        {
            return;
        }

        // Must come before the warp below, because it enables the navigation agent again.
        Rest(false);
        if (!By.IsDestroyed)
        {
            By.Get<ThirdPersonCharacter>()?.setAnimationBool("action/CradleA", false);
            // Lays the person up to 0.6 metres ahead, or nearer if something blocks the way.
            float room = Surroundings.FreeMetres(By, By.Transform.Forward, LayDownMetres);
            var ground = Surroundings.OnGround(By, By.Transform.Position + (By.Transform.Forward * room));
            Transform.SetPositionAndRotation(ground, Angles.Look(By.Transform.Right with { Y = 0f }));
            Object.Get<NavAgent>()?.Warp(ground);
            Engagements.Of(By).End(CarryingFallen.Kind);
        }
    }

    private void Rest(bool isCarried)
    {
        _body.m_Die = !isCarried;
        _body.setAnimationBool("action/CradleB", isCarried);
        Object.Get<NavAgent>()?.Enabled = !isCarried;
        Object.Get<CharacterBody>()?.Enabled = !isCarried;
    }
}
