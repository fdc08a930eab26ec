namespace Kobura.Game.Customization;

/// <summary>A component that may need a person's hands.</summary>
internal interface IFillsHands
{
    bool FillsHands { get; }
}
