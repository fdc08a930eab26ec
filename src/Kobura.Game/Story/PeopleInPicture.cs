using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Story;

/// <summary>Hides everybody who would disturb the picture of a speaker.</summary>
internal sealed class PeopleInPicture(ConversationCamera talk, Camera camera)
{
    private const float HalfHairMetres = 0.3f, HysteresisMetres = 0.1f;

    private const float SightConeSlope = 0.32f, ClearSightRadiusMetres = 0.6f, ForegroundDistanceShare = 0.9f;

    // As shares of half the picture's height.
    private const float LargeHairShare = 0.25f, MostHairOffsetShare = 1f;

    private readonly HashSet<SceneObject> _hidden = [];

    public void ShowAll()
    {
        foreach (var who in _hidden)
        {
            Fading.Ask(who, talk, 1f);
        }
    }

    /// <summary>Hides the listener where they disturb the picture, and the player while the camera glides past them.</summary>
    /// <param name="isOverShoulder">Whether the camera has left the player's view and isn't on its way back.</param>
    public void HideListener(Vector3 eye, Quaternion turn, bool isGliding, bool isOverShoulder)
    {
        bool isPlayerInTheWay = isGliding && FillsPicture(talk.Player, eye, turn);
        bool isListenerInTheWay = isOverShoulder && (Crowds(talk.Listener, eye) || IsHeadOutsidePicture(talk.Listener, eye, turn));
        Show(talk.Speaker, !(isPlayerInTheWay && talk.Speaker == talk.Player));
        Show(talk.Listener, !(isPlayerInTheWay && talk.Listener == talk.Player) && !isListenerInTheWay);
    }

    public void HideOthers(bool isReturning)
    {
        var way = talk.SpeakersHead - camera.Eye;
        foreach (var person in talk.World.Live<Person>())
        {
            var who = person.Object;
            if (who == talk.Speaker || who == talk.Listener || who == talk.Player)
            {
                continue;
            }

            var from = Person.HeadPosition(who) - camera.Eye;
            float along = Math.Clamp(Vector3.Dot(from, way) / way.LengthSquared(), 0f, 1f);

            // Close to the camera, even half a face at the edge would fill the picture.
            float far = from.Length();
            bool isBefore = far < ForegroundDistanceShare * way.Length() && Vector3.Dot(from, way) > 0.7f * far * way.Length();
            Show(who, isReturning || !(isBefore || Vector3.Distance(from, way * along) < ClearSightRadiusMetres * (2f - along)));
        }
    }

    private void Show(SceneObject who, bool shows)
    {
        if (shows ? _hidden.Remove(who) : _hidden.Add(who))
        {
            Fading.Ask(who, talk, shows ? 1f : 0f);
        }
    }

    private bool FillsPicture(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var way = Vector3.Transform(Person.HeadPosition(who) - eye, Quaternion.Inverse(turn));
        float half = MathF.Max(way.Z, HalfHairMetres) * MathF.Tan(camera.FieldOfView * MathF.PI / 360f);
        return way.Z > -HalfHairMetres && HalfHairMetres / half > LargeHairShare && (MathF.Abs(way.X) - HalfHairMetres) / half < MostHairOffsetShare;
    }

    /// <summary>If the head is outside, only some hair and a hand would show at the picture's edge.</summary>
    private bool IsHeadOutsidePicture(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var (way, size) = (Vector3.Transform(Person.HeadPosition(who) - eye, Quaternion.Inverse(turn)), talk.World.Interface.PixelSize);
        float edge = way.Z * MathF.Tan(camera.FieldOfView * MathF.PI / 360f) * size.X / size.Y;
        return way.Z > 0f && MathF.Abs(way.X) > edge - MarginOf(who);
    }

    /// <summary>Whether a person's hair is close to the line from the camera to the speaker.</summary>
    private bool Crowds(SceneObject who, Vector3 eye)
    {
        var (ahead, way) = (Vector3.Normalize(talk.SpeakersHead - eye), Person.HeadPosition(who) - eye);
        float far = Vector3.Dot(way, ahead);
        return far > 0f && (way - (ahead * far)).Length() - (HalfHairMetres + MarginOf(who)) < far * SightConeSlope;
    }

    /// <summary>Hidden people reappear so many metres past the limit at which they were hidden. Otherwise they would flicker there.</summary>
    private float MarginOf(SceneObject who) => _hidden.Contains(who) ? HysteresisMetres : 0f;
}
