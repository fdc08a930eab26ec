namespace Kobura.Game.Customization;

/// <summary>A component that may need a person's hands. Other things in the hands are hidden meanwhile.</summary>
internal interface IFillsHands
{
    bool FillsHands { get; }
}
