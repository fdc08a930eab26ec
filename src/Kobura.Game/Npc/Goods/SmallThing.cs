/*
 * Keeps the small object in an avatar's hand in step with its movement. For the own avatar,
 * OnFrame watches the animator and swaps the object when the movement changes. Note writes the
 * held object as one byte, and Show builds the same object from that byte.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

[PartOf(Home.Avatar)]
public sealed class SmallThing : AvatarPart, IShown, IFillsHands
{
    private SceneObject? _thing;
    private string _template = "", _movement = "";

    public bool IsEmpty => _thing is not { IsDestroyed: false };

    int IShown.Length => 1;

    bool IFillsHands.FillsHands => !IsEmpty;

    /// <summary>
    /// 0 means an empty hand, so the template at index 2 is told as 3. IsEmpty is tested first
    /// because _template keeps its last value after the object is destroyed.
    /// </summary>
    private byte Number => (byte)(!IsEmpty ? Handling.HeldTemplates.IndexOf(_template) + 1 : 0);

    internal void SetHeld(SceneObject thing, string template) => (_thing, _template) = (thing, template);

    protected override void OnFrame(float seconds)
    {
        if (!IsOwn || Object.Get<Animator>() is not { } animator)
        {
            return;
        }

        if (_movement == "selfie" && !IsEmpty && UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>() is { View: CameraView.Selfie })
        {
            Visibility.Show(_thing!, false);
        }

        // The arms layer decides unless it is free or has no state; then the movement of the whole
        // body counts.
        string movement = animator.StateName(PersonController.ArmsLayer) is not (PersonController.FreeArmsState or "") and var arms ? arms : animator.StateName();
        if (movement == _movement)
        {
            return;
        }

        // _movement is still the previous movement here. An object that does not belong to it
        // stays in the hand.
        if (Handling.TemplateFor(_movement) == _template && !Handling.IsOwnHandBusy)
        {
            _thing?.Destroy();
            _thing = null;
        }

        _movement = movement;
        if (IsEmpty && !Handling.IsOwnHandBusy && Handling.TemplateFor(movement) is { } needed)
        {
            Handling.Hold(Object, needed);
        }
    }

    void IShown.Note(Span<byte> into) => into[0] = Number;

    void IShown.Show(ReadOnlySpan<byte> told)
    {
        if (told[0] != Number)
        {
            _thing?.Destroy();
            // A number beyond the list only empties the hand.
            if (told[0] > 0 && told[0] <= Handling.HeldTemplates.Length)
            {
                Handling.Hold(Object, Handling.HeldTemplates[told[0] - 1]);
            }
        }
    }
}
