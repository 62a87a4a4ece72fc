/*
 * Adds a level to the game by pointing its content path at a copy that holds one more level
 * folder. The constructor makes the copy and writes the track and race files into it; Dispose
 * points the path back. Content loaded by path in between comes from the copy, so create this
 * before loading the level.
 */
using Dova.Engine;

namespace Dova.Riding;

/// <summary>While it lasts, the game has one level more, with sand, steel, a bend, a jump, a flight and a gate for every vehicle.</summary>
sealed class ProvingGround : IDisposable
{
    public const string Name = "Proving";

    /// <summary>Where each part begins, or the gate stands.</summary>
    public const float Sand = 300, Steel = 400, Bend = 500, Ramp = 660, WingGate = 900, Gap = 930, BikeGate = 1190, BoardGate = 1320, ScooterGate = 1450;

    /// <summary>
    /// The constants above repeat sums of these lengths and must change with them: 300 + 100 + 100
    /// + 120 + 40 puts the ramp at 660, and another 24 + 20 + 52 + 174 puts the gap at 930. Rises
    /// cancel out, as in 4.2 + 0.4 - 4.6 = 0, so the road comes back to its height after the jump
    /// and the flight.
    /// </summary>
    const string Track = """
        {
          "Theme": "beach", "Start": [0, 0.4, 0], "Heading": 0, "FinishLine": 1580,
          "Gates": [
            { "At": 1190, "Vehicle": "Bike" }, { "At": 900, "Vehicle": "Wing" },
            { "At": 1320, "Vehicle": "Skateboard" }, { "At": 1450, "Vehicle": "Scooter" }
          ],
          "Objects": [{ "Template": "Track/NitroBottle", "Position": [0, 8, 1000] }],
          "Track": [
            { "Length": 300, "Width": 21, "Left": "park", "Right": "beach" },
            { "Length": 100, "Surface": "Sand", "Left": "beach" },
            { "Length": 100, "Surface": "Steel" },
            { "Length": 120, "Turn": 60, "Lean": 10, "Left": "park" },
            { "Length": 40, "Width": 18 },
            { "Length": 24, "Rise": 4.2, "Slope": 20, "Width": 18, "Left": "water", "Right": "water" },
            { "Length": 20, "Rise": 0.4, "Slope": -4, "IsGap": true, "Width": 18 },
            { "Length": 52, "Rise": -4.6, "Width": 18 },
            { "Length": 174, "Width": 18 },
            { "Length": 120, "Turn": -35, "Rise": 8, "IsGap": true, "Width": 18 },
            { "Length": 120, "Turn": -20, "Rise": -8, "IsGap": true, "Width": 18 },
            { "Length": 170, "Width": 18, "Left": "beach", "Right": "beach" },
            { "Length": 120, "Turn": 30, "Lean": 8 },
            { "Length": 250 }
          ]
        }
        """;

    /// <summary>
    /// Initializers run before the constructor's body, so this keeps the path from before the
    /// switch. Nested instances must therefore be disposed in reverse order.
    /// </summary>
    readonly string usualContent = Assets.ContentPath;

    public ProvingGround()
    {
        Assets.ContentPath = Scratch.CopyOf(usualContent);
        var folder = Directory.CreateDirectory(Path.Combine(Assets.ContentPath, "levels", Name)).FullName;
        File.WriteAllText(Path.Combine(folder, "track.json"), Track);
        File.WriteAllText(Path.Combine(folder, "race.json"), $$"""{ "Id": "{{Name}}" }""");
    }

    public void Dispose() => Assets.ContentPath = usualContent;
}
