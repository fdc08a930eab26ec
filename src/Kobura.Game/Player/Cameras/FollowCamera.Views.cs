/*
 * Switches the follow camera between the shoulder, eyes, phone and selfie views. ChooseView turns
 * key presses into a new View, and Zoom also moves between shoulder and eyes at the ends of their
 * ranges. The setter asks TakePhone first if the new view needs the phone, then ChangeViewFrom
 * adapts the pitch, pose, face and HUD and stores the start of the blend that OnLateFrame plays.
 * The methods for places and fields of view only compute targets, which OnLateFrame applies.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed partial class FollowCamera
{
    private const float LeastViewDegrees = 25f, MostPhoneViewDegrees = 55f, MostEyesViewDegrees = 60f;

    private const float ArmMetres = 0.95f, SamePlaceMetres = 0.5f;

    private const float TurnBackSeconds = 0.8f;

    private const float PanelWidthShare = 0.2f;

    private static readonly Engagement Phone = new("holds the phone", Bars.Hand, Bars.OtherHand);

    private const string PhoneOnBed = "KeyItem_Mobile_Phone";

    private static readonly (string, string)[] PhoneKeys = KeysWith("Turn the phone round"), SelfieKeys = KeysWith("Turn the phone back");

    [Listed(Order = -10)]
    private static readonly KeyHints PhoneHints = new(static avatar => avatar.World.Interface.Screen<MapHud>() is not { Mode: HudMode.Phone } ? null
        : avatar.World.First<FollowCamera>() is { View: CameraView.Selfie } ? SelfieKeys : PhoneKeys);

    /// <summary>
    /// The phone keeps its zoom between uses, while each view change resets the eyes' zoom to 60
    /// degrees.
    /// </summary>
    private float _phoneFieldOfView = 45f;
    private float _eyesFieldOfView = MostEyesViewDegrees;

    /// <summary>Whether a menu shows the avatar beside a panel.</summary>
    public bool IsBesidePanel { get; set; }

    internal bool IsPhone => IsPhoneView(View);

    private bool IsRiding => Target.Object.Get<Rider>()?.Saddle is not null;

    private Engagements Engagements => Engagements.Of(Target.Object);

    internal HudMode Hud => IsPhone ? HudMode.Phone : View == CameraView.Eyes ? HudMode.FirstPerson : HudMode.Walking;

    private static (string, string)[] KeysWith(string turn) =>
        [("TurnView", "Look around"), ("Strike", "Take a picture"), ("PictureTimer", "In 7 seconds"), ("OwnEyes", turn), ("Phone", "Put it away")];

    public CameraView View
    {
        get;
        set
        {
            // If the phone can't be taken, the view stays as it was. Switching between phone and
            // selfie passes at once, because the avatar already holds the phone.
            if (value != field && (!IsPhoneView(value) || TakePhone()))
            {
                var before = field;
                // The new view must be stored before ChangeViewFrom runs, since that method reads
                // View and IsPhone.
                field = value;
                ChangeViewFrom(before);
            }
        }
    }

    private static bool IsPhoneView(CameraView view) => view is CameraView.Phone or CameraView.Selfie;

    /// <summary>Riders can take the phone, since one hand is enough to hold on.</summary>
    private bool TakePhone() => Engagements.Does(Phone)
        || Engagements.Begin(Phone with { Needs = IsRiding ? Bars.None : Phone.Needs, Ends = () => View = IsPhone ? CameraView.Shoulder : View });

    private void ChooseView()
    {
        var input = World.Input;
        if (!Engagements.OwnCan(Bars.View))
        {
            return;
        }

        // This must be tested before the next branch, so that the key only shows a notice while
        // the phone on the bed is active.
        if (input.WasPressed("Phone") && World.Find(PhoneOnBed) is { ActiveSelf: true })
        {
            World.Interface.Notice("Your phone lies on your bed at home.");
        }
        else if (input.WasPressed("Phone"))
        {
            View = IsPhone ? CameraView.Shoulder : CameraView.Phone;
        }
        else if (input.WasPressed("OwnEyes"))
        {
            // One key turns the phone round while it is in use, and otherwise switches between
            // shoulder and eyes.
            View = View switch
            {
                CameraView.Phone => CameraView.Selfie,
                CameraView.Selfie => CameraView.Phone,
                CameraView.Eyes => CameraView.Shoulder,
                _ => CameraView.Eyes,
            };
        }
        else if (input.WasPressed("PictureTimer"))
        {
            PhoneCameraManager.Instance.OnClick_TakePictureScreenshotWithDelay();
        }
        else if (IsPhone && input.WasPressed("Strike"))
        {
            PhoneCameraManager.Instance.OnClick_TakePictureScreenshot();
        }
    }

    private void Zoom(float notches)
    {
        switch (View)
        {
            case CameraView.Phone:
                _phoneFieldOfView = Math.Clamp(_phoneFieldOfView - (notches * 4f), LeastViewDegrees, MostPhoneViewDegrees);
                break;
            case CameraView.Shoulder:
                // Zooming in goes on into the eyes once the distance is at its minimum. From 1.4
                // metres, one notch stops at 1.2, and the next one changes the view. Beside a
                // panel the camera stays outside, as the avatar must be seen.
                View = notches > 0f && _wantedDistance <= LeastWantedMetres && !IsBesidePanel ? CameraView.Eyes : View;
                WantedDistance -= notches * 0.5f;
                break;
            case CameraView.Eyes:
                // Zooming out leaves the eyes only from the full 60 degrees, so a narrowed view
                // has to widen first.
                View = notches < 0f && _eyesFieldOfView >= MostEyesViewDegrees ? CameraView.Shoulder : View;
                _eyesFieldOfView = Math.Clamp(_eyesFieldOfView - (notches * 6f), LeastViewDegrees, MostEyesViewDegrees);
                break;
        }
    }

    /// <summary>
    /// Keeps the avatar turned to the view's direction for 0.8 seconds after a selfie, then gives
    /// the shoulder view its usual null. If the player has changed the view meanwhile, the value
    /// set for that view stays.
    /// </summary>
    private IEnumerable<Wait> TurnBackAfterSelfie()
    {
        if (Control is { } control)
        {
            control.DegreesFromView = 0f;
            yield return Wait.Seconds(TurnBackSeconds);
            control.DegreesFromView = View == CameraView.Shoulder ? null : control.DegreesFromView;
        }
    }

    /// <summary>
    /// Expects View to hold the new view already. The present place and turn become the start of
    /// the blend, even if an earlier blend is still under way.
    /// </summary>
    private void ChangeViewFrom(CameraView before)
    {
        (_sinceViewChange, _oldPlace, _oldTurn) = (0f, Transform.Position, Transform.Rotation);
        (_degreesToTurn, _eyesFieldOfView) = (0f, MostEyesViewDegrees);

        // The camera looks down a little from behind, and straight ahead through the avatar's eyes.
        _pitch += View == CameraView.Shoulder ? UsualPitchDegrees : before == CameraView.Shoulder ? -UsualPitchDegrees : 0f;
        // The pitch of the last look is taken up only if the avatar is still within half a metre
        // of where it was made. It replaces the pitch worked out above, and its sign turns because
        // a positive pitch looks down.
        if (View == CameraView.Phone && _lastLookAt is { } it && Vector3.Distance(it.From, Target.Position) < SamePlaceMetres)
        {
            _pitch = -it.Up;
        }
        else if (View == CameraView.Selfie)
        {
            // The avatar turns round to the phone. A wall there would leave no room for the outstretched arm.
            TurnToRoom(ArmMetres * Target.WorldScale.Y);
        }

        // IsPhone is already false here, so the Ends callback would assign the present view again,
        // which the setter ignores.
        if (!IsPhone)
        {
            Engagements.End(Phone);
        }

        Control?.DegreesFromView = View switch
        {
            CameraView.Shoulder => null,
            CameraView.Selfie => 180f,
            _ => 0f,
        };
        Target.Object.Get<Animator>()?.Play(View switch { CameraView.Phone => "photo", CameraView.Selfie => "selfie", _ => "Free" }, PersonController.ArmsLayer);
        Target.Object.Get<Face>()?.GazeTarget = View == CameraView.Selfie ? () => Transform.Position : null;
        // A hidden HUD stays hidden, whatever the view.
        if (World.Interface.Screen<MapHud>() is { Mode: not HudMode.Hidden } hud)
        {
            hud.Mode = Hud;
        }

        // This has to follow the assignment of DegreesFromView above, which would otherwise put
        // null over the routine's 0.
        if (before == CameraView.Selfie && View == CameraView.Shoulder)
        {
            StartRoutine(TurnBackAfterSelfie());
        }
    }

    /// <summary>
    /// Speed widens the view by up to 5 degrees: nothing up to 2.5 metres per second, 2.4 degrees
    /// at 4, and the full 5 from about 5.6.
    /// </summary>
    private float FieldOfViewBehind => FieldOfView + Math.Clamp((_smoothSpeed - 2.5f) * 1.6f, 0f, 5f) + ExtraViewDegrees;

    private float PresentFieldOfView() => View switch
    {
        CameraView.Shoulder => _throughWall?.View ?? FieldOfViewBehind,
        CameraView.Eyes => _eyesFieldOfView,
        CameraView.Selfie => 50f,
        _ => _phoneFieldOfView,
    };

    private Vector3 PlaceOfEyes(Quaternion turn) => SmoothHead + (Vector3.Transform(Vector3.UnitZ, turn) * 0.1f);

    /// <summary>
    /// Puts the camera at arm's length from the head, scaled with the avatar, or nearer if a wall
    /// is in between.
    /// </summary>
    private Vector3 PlaceOfPhone(Quaternion turn)
    {
        var back = BackOf(turn);
        return SmoothHead + (back * _obstacles.MetresToWall(SmoothHead, back, ArmMetres * Target.WorldScale.Y));
    }
}
