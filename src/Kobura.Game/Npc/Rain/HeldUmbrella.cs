/*
 * Puts an open umbrella into a person's left hand for as long as this component exists. Waking
 * builds the umbrella, each frame brings the arms into the holding movement, and the late frame
 * carries the umbrella along. Destroying the component removes the umbrella and frees the arms
 * again.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

public sealed class HeldUmbrella : Component
{
    private const string HoldMovement = "umbrella";

    private static readonly Quaternion Lean = Angles.ToRotation(-16f, 0f, -3f);

    private SceneObject? _umbrella;

    internal SceneObject Held => _umbrella!;

    protected override void OnWake()
    {
        // The sum of the letters gives a person the same umbrella each time: "Bo" is 66 + 111 =
        // 177, before the remainder.
        int number = Object.Name.Sum(static c => c) % OpenUmbrella.All.Count;
        _umbrella = Object.AddChild("Umbrella");
        OpenUmbrella.All[number].Build(_umbrella);
    }

    protected override void OnFrame(float seconds)
    {
        // Starts only from free arms, so another arm movement isn't interrupted.
        if (Object.Get<Animator>() is { IsLed: false } animator && animator.StateName(PersonController.ArmsLayer) == PersonController.FreeArmsState)
        {
            animator.Play(HoldMovement, PersonController.ArmsLayer, blend: 0.4f);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Object.Get<Skeleton>()?["LeftHand"] is { } hand)
        {
            // The hand gives the position but the body the rotation, so the umbrella doesn't swing
            // with the wrist.
            _umbrella!.Transform.SetPositionAndRotation(hand.Position, Transform.Rotation * Lean);
        }
    }

    protected override void OnDestroy()
    {
        _umbrella?.Destroy();
        if (!Object.IsDestroyed && Object.Get<Animator>() is { IsLed: false } animator && animator.StateName(PersonController.ArmsLayer) == HoldMovement)
        {
            animator.Play(PersonController.FreeArmsState, PersonController.ArmsLayer, blend: 0.4f);
        }
    }
}
