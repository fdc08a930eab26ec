using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

// What changes with the view: how wide it is, what lies over it, and what the avatar does meanwhile.
public sealed partial class FollowCamera
{
    /// <summary>Degrees of the phone's view, zoomed out.</summary>
    private const float Widest = 55f;

    /// <summary>Degrees of the narrowest view, zoomed in.</summary>
    private const float Narrowest = 25f;

    /// <summary>Degrees of the view through the avatar's eyes, zoomed out.</summary>
    private const float EyesWidest = 60f;

    /// <summary>Metres from the head to the phone that looks back at it.</summary>
    private const float ArmsLength = 0.95f;

    /// <summary>Seconds that the avatar takes to turn back.</summary>
    private const float TurningBack = 0.8f;

    // Metres after which something is seen from elsewhere.
    private const float Step = 0.5f;

    // The part of the window's width that the panel takes.
    private const float Panel = 0.2f;

    /// <summary>The phone takes one hand.</summary>
    private static readonly Engagement Phone = new("holds the phone", Bars.Hand, Bars.OtherHand);

    // The thing that the story lays out until the player has taken it.
    private const string PhoneOnBed = "KeyItem_Mobile_Phone";

    private static readonly (string, string)[] PhoneKeys = KeysWith("Turn the phone round"), SelfieKeys = KeysWith("Turn the phone back");

    [Listed(Order = -10)]
    private static readonly KeyHints PhoneHints = new(static avatar => avatar.World.Interface.Screen<MapHud>() is not { Mode: HudMode.Phone } ? null
        : avatar.World.First<FollowCamera>() is { View: CameraView.Selfie } ? SelfieKeys : PhoneKeys);

    private float _toTurn;
    private float _phoneWidth = 45f;
    private float _eyesWidth = EyesWidest;

    /// <summary>
    /// For menus that show the avatar beside a panel on the left: the avatar is centred in the free part, and zooming in never switches to its
    /// own eyes.
    /// </summary>
    public bool IsBesidePanel { get; set; }

    internal bool IsPhone => Shows(View);

    private bool Rides => Target.Object.Get<Rider>()?.Saddle is not null;

    private Engagements Engagements => Engagements.Of(Target.Object);

    /// <summary>What belongs over the present view while nothing else hides it.</summary>
    internal HudMode Hud => IsPhone ? HudMode.Phone : View == CameraView.Eyes ? HudMode.FirstPerson : HudMode.Walking;

    private static (string, string)[] KeysWith(string turn) =>
        [("TurnView", "Look around"), ("Strike", "Take a picture"), ("PictureTimer", "In 7 seconds"), ("OwnEyes", turn), ("Phone", "Put it away")];

    public CameraView View
    {
        get;
        set
        {
            if (value != field && (!Shows(value) || TakePhone()))
            {
                _toTurn = 0f;
                bool wasInFront = field == CameraView.Selfie && value == CameraView.Shoulder;

                // From behind one looks down a little, with the avatar's eyes straight ahead.
                _pitch += value == CameraView.Shoulder ? Level : field == CameraView.Shoulder ? -Level : 0f;
                _pitch = value == CameraView.Phone && _looksUp is { } it && Vector3.Distance(it.From, Target.Position) < Step ? -it.Up : _pitch;
                field = value;
                if (!Shows(value))
                {
                    Engagements.End(Phone);
                }

                (_sinceChange, _oldPlace, _oldTurn) = (0f, Transform.Position, Transform.Rotation);
                if (value == CameraView.Selfie)
                {
                    // A wall at the avatar's back leaves no room for an arm.
                    TurnToRoom(ArmsLength * Target.WorldScale.Y);
                }

                Enter();
                if (wasInFront)
                {
                    StartRoutine(FaceTheWay());
                }
            }
        }
    }

    private static bool Shows(CameraView view) => view is CameraView.Phone or CameraView.Selfie;

    /// <summary>The phone is put away if the hand is needed. In a saddle one hand lets go.</summary>
    private bool TakePhone() => Engagements.Does(Phone)
        || Engagements.Begin(Phone with { Needs = Rides ? Bars.None : Phone.Needs, Ends = () => View = IsPhone ? CameraView.Shoulder : View });

    private void ChooseView()
    {
        var input = World.Input;
        if (!Engagements.OwnCan(Bars.View))
        {
            return;
        }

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

    /// <summary>After a view from the front the avatar turns back to where it wanted to go.</summary>
    private IEnumerable<Wait> FaceTheWay()
    {
        if (Target.Object.Get<ThirdPersonUserControl>() is { } control)
        {
            control.FacesView = 0f;
            yield return Wait.Seconds(TurningBack);
            control.FacesView = View == CameraView.Shoulder ? null : control.FacesView;
        }
    }

    private void Enter()
    {
        _eyesWidth = EyesWidest;
        var avatar = Target.Object;
        avatar.Get<ThirdPersonUserControl>()?.FacesView = View switch
        {
            CameraView.Shoulder => null,
            CameraView.Selfie => 180f,
            _ => 0f,
        };
        avatar.Get<Animator>()?.Play(View switch { CameraView.Phone => "photo", CameraView.Selfie => "selfie", _ => "Free" }, PersonController.Arms);
        avatar.Get<Face>()?.Target = View == CameraView.Selfie ? () => Transform.Position : null;
        if (World.Interface.Screen<MapHud>() is { Mode: not HudMode.Hidden } hud)
        {
            hud.Mode = Hud;
        }
    }

    /// <summary>Degrees from the lower to the upper edge from behind the avatar, where there is room. A run widens the view a little.</summary>
    private float WidthBehind => FieldOfView + Math.Clamp((_speed - 2.5f) * 1.6f, 0f, 5f) + Rush;

    /// <summary>Degrees from the lower to the upper edge.</summary>
    private float Width() => View switch
    {
        CameraView.Shoulder => _through.View > 0f ? _through.View : WidthBehind,
        CameraView.Eyes => _eyesWidth,
        CameraView.Selfie => 50f,
        _ => _phoneWidth,
    };

    private Vector3 Eye(Quaternion turn) => _focus + (Up * _height) + (Vector3.Transform(Vector3.UnitZ, turn) * 0.1f);

    /// <summary>At the end of the avatar's arm, looking back.</summary>
    private Vector3 Hand(Quaternion turn)
    {
        var head = _focus + (Up * _height);
        var back = Vector3.Transform(-Vector3.UnitZ, turn);
        return head + (back * Room(head, back, ArmsLength * Target.WorldScale.Y, WallGap));
    }
}
