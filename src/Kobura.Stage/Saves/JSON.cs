/*
 * Gathers the sections of a save game under one root object. Each section begins as a new object,
 * so a fresh document holds its section types' defaults, not nulls.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>The save game document.</summary>
public sealed class JSON : LastingRecord
{
    public JSONAntiCheat jsonAntiCheat = new();
    public JSONConfig jsonConfig = new();
    public JSONAccount jsonAccount = new();
    public JSONMiyaneKoburaStats jsonMiyaneKoburaStats = new();
    public JSONMiyaneKoburaCustomization jsonMiyaneKoburaCustomization = new();
    public JSONMimzu jsonMimzu = new();
    public JSONPossession jsonPossession = new();
    public JSONStoryMode jsonStoryMode = new();
    public JSONAI jsonAI = new();
}
