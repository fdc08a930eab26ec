namespace Kobura.Stage.People;

/// <summary>A shape of eyes and brows. <see cref="FaceForm"/> has its measures.</summary>
public enum FaceShape
{
    Round,

    Gentle,

    Keen,

    Calm,

    Merry,
}
