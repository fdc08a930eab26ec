namespace Kobura.Game.Customization;

/// <summary>A component of somebody whose hands it may need: what they hold besides is out of sight then.</summary>
internal interface IFillsHands
{
    bool FillsHands { get; }
}
