namespace Kobura.Stage.People;

/// <summary>Shapes of eyes and brows.</summary>
public enum FaceShape
{
    /// <summary>Big and wide awake.</summary>
    Round,

    /// <summary>Eyes that sink a little towards the temples, under arched brows.</summary>
    Gentle,

    /// <summary>Eyes that rise towards the temples, under straight brows.</summary>
    Keen,

    /// <summary>Long, half lowered eyes under short brows.</summary>
    Calm,

    /// <summary>Large eyes that rise a little towards the temples.</summary>
    Merry,
}
