/*
 * Moves one part of a piece of furniture between closed and open, and keeps it in step with its
 * neighbours. OpenDoor and CloseDoor only change the wanted state and pass it on to other parts;
 * OnFrame then does the movement bit by bit.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Mysteries;

/// <summary>A door, lid or drawer that the player opens and closes. The name of its object selects the sound.</summary>
public sealed class AnimationsDynamic : Component
{
    private const float OpeningSharePerSecond = 2.2f;

    private Vector3 _closedAt;
    /// <summary>
    /// Runs evenly from 0 for closed to 1 for open; the easing is applied only to the result.
    /// </summary>
    private float _openShare;

    public bool Opened { get; private set; }

    public Vector3 SlideMetres { get; set; }

    public Vector3 TurnDegrees { get; set; }

    public IReadOnlyList<AnimationsDynamic> PartsToOpen { get; set; } = [];

    public IReadOnlyList<AnimationsDynamic> PartsToClose { get; set; } = [];

    public void OpenDoor() => Set(true);

    public void CloseDoor() => Set(false);

    protected override void OnWake() => _closedAt = Transform.LocalPosition;

    protected override void OnFrame(float seconds)
    {
        // A full movement takes 1 / 2.2, about 0.45 seconds. A part reversed halfway goes back
        // from where it is.
        float open = Math.Clamp(_openShare + (seconds * (Opened ? OpeningSharePerSecond : -OpeningSharePerSecond)), 0f, 1f);
        if (open != _openShare)
        {
            _openShare = open;
            // Starts and ends gently: a share of 0.25 gives about 0.16, and 0.5 stays 0.5.
            float eased = open * open * (3f - (2f * open));
            Transform.LocalPosition = _closedAt + (SlideMetres * eased);
            Transform.LocalAngles = TurnDegrees * eased;
        }
    }

    private void Set(bool open)
    {
        // Keeps the sound from playing again, and ends the calls when parts refer to each other.
        if (Opened == open)
        {
            return;
        }

        Opened = open;
        AudioManagerArchive.Instance.playCorrectAudioSound(Object);
        if (open)
        {
            foreach (var before in PartsToOpen)
            {
                before.OpenDoor();
            }

            foreach (var other in PartsToClose)
            {
                other.CloseDoor();
            }
        }
        else if (Object.GetAbove<QVRStoryModeItemHoldings>() is { } furniture)
        {
            // Parts that need this one open can't stay open behind it: closing the counter's right
            // door shuts its drawers.
            foreach (var behind in furniture.ListAnimationsDynamics.Where(p => p.PartsToOpen.Contains(this)))
            {
                behind.CloseDoor();
            }
        }
    }
}
