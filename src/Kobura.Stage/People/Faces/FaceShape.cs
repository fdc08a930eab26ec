namespace Kobura.Stage.People;

/// <summary>A shape of eyes and brows.</summary>
public enum FaceShape
{
    Round,

    Gentle,

    Keen,

    Calm,

    Merry,
}
