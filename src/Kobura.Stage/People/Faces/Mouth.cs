namespace Kobura.Stage.People;

/// <summary>The mouths that a face can show.</summary>
internal enum Mouth
{
    Smile,
    Calm,
    Sad,
    Pout,
    Small,
    Round,
    Open,
    Laugh,
    Wavy,

    /// <summary>A smug smile to one side.</summary>
    Grin,
}
