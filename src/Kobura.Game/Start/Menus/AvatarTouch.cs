/*
 * Sorts the pointer's gestures: painting with the brush, turning the avatar, or a tap that it
 * answers. OnPointerDown decides between painting and turning for the whole gesture, and
 * _isPainting keeps that choice. _dragged sums the sideways way, by which Tap tells a tap from a
 * drag.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>The area behind a start menu's buttons, in which the pointer turns or paints the avatar.</summary>
public sealed class AvatarTouch : Widget
{
    /// <summary>
    /// Each movement is paired with a fitting voice, so one random number picks both.
    /// </summary>
    private static readonly (string Movement, string Voice)[] Answers =
        [("wave", "hello"), ("laugh", "laugh"), ("cheer", "joy"), ("shy", "shy"), ("surprised", "surprise")];

    private float _dragged;
    private bool _isPainting;

    public IAvatarBrush? Brush { get; set; }

    public AvatarTouch() => (Name, Dragged, Clicked) = ("avatar", Turn, Tap);

    public override bool CanFocus => false;

    protected override bool LeavesOtherButtons => true;

    protected override bool OnScroll(Vector2 by)
    {
        Interface!.World.Find("CameraManagerStoryMode")?.Get<CameraManagerStoryMode>()?.Zoom(by.Y / 48f);
        return true;
    }

    /// <summary>
    /// A missing brush gives null, which isn't true, so the drag then turns the avatar.
    /// </summary>
    protected override void OnPointerDown(Vector2 at) => _isPainting = Brush?.Press(at) == true;

    protected override void OnPointerDrag(Vector2 at, Vector2 by)
    {
        if (_isPainting)
        {
            Brush?.Drag(at);
        }
        else
        {
            base.OnPointerDrag(at, by);
        }
    }

    protected override void OnPointerUp(Vector2 at)
    {
        // The flag stays set here and changes only at the next press, so Tap can still see that
        // the gesture was painting.
        if (_isPainting)
        {
            Brush?.Release();
        }
    }

    private void Turn(Vector2 by)
    {
        // Adds up lengths without direction: 3 units right and 3 back make 6, which is no tap,
        // though the pointer ends where it began.
        _dragged += MathF.Abs(by.X);
        Avatar.Own(Interface!.World)?.Object.Get<TurnsToCamera>()?.Turn(-by.X * 0.6f);
    }

    private void Tap()
    {
        if (_dragged < 4f && !_isPainting)
        {
            var world = Interface!.World;
            var (movement, voice) = Answers[world.Random.Next(Answers.Length)];
            MenuAvatar.Play(world, movement);
            VoiceDLManager.Instance.playRole(voice);
        }

        _dragged = 0f;
    }
}
