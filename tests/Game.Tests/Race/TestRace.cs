/*
 * Builds a small race without the full game and records what RaceSystem tells its subsystems. The
 * constructor sets up road and cars, opens a child scope in which this object is registered under
 * its own interfaces, and initializes the system. After that a test calls StartRace itself and
 * moves the cars with Frame.
 */
using Dova.CarPhysics;
using Dova.Core.Cars;
using Dova.Core.Levels;
using Dova.Engine;
using Dova.Engine.Injection;
using Dova.Riding;
using Weftline;

namespace Dova.Game.Tests;

/// <summary>A race on a straight road of 600 m from 24 m to 300 m. Cars are where the test says.</summary>
sealed class TestRace : IRaceInitSubSystem, IRaceStartSubSystem, ICarFinishTrackSubsystem, IRaceFinishSubSystem
{
    public const float Length = 600, Finish = 300;

    readonly CarScope[] cars;

    public TestRace(int riders = 1, int laps = 1, Action<ScopeBuilder>? install = null)
    {
        App.Reset();
        var ride = TestBike.Build([new StretchPlan { Length = Length, Width = 21 }]);
        // The grid starts at 30 m with 5 m between cars, so later cars stand further ahead.
        cars = [.. Enumerable.Range(0, riders).Select(i => ride.Add(new Rider(), 0, 30 + 5 * i, index: i))];
        // A frame has to have a length, and nobody else shall say where the cars are.
        FrameLoop.RunFrames(1, 0.02);
        foreach (var car in cars)
            car.Resolve<CarTrackController>().IsActive = false;
        Scope = ride.Scope.CreateChild("Race", builder =>
        {
            builder.AddInstance(new LevelConfig { Laps = laps });
            builder.AddInstance<IReadOnlyList<CarScope>>(cars);
            builder.AddInstance(Scenes.FindComponent<TrackStart>()!);
            builder.AddInstance(Scenes.FindComponent<TrackFinish>()!);
            builder.AddInstance(Racetrack.Instance!);
            // The system gets this object through its interfaces; without that registration Cars
            // would stay empty and no event would be noted.
            builder.Add<RaceSystem>();
            builder.AddInstance(this).AsInterfaces();
            install?.Invoke(builder);
        });
        System = Scope.Resolve<RaceSystem>();
        // Calls back into OnRaceInitialized, which fills Cars, so the data is there once the
        // constructor returns.
        System.Initialize();
    }

    public Scope Scope { get; }
    public RaceSystem System { get; }
    public CarRaceData[] Cars { get; private set; } = [];
    public List<string> Events { get; } = [];
    public int? PlayersPlaceAtFinish { get; private set; }

    public CarScope Car(int index) => cars[index];

    /// <summary>A frame in which the cars have got to these distances along the track.</summary>
    public void Frame(params ReadOnlySpan<float> places)
    {
        // Cars without a given place stay where they were; more places than cars would run past
        // the array.
        for (var i = 0; i < places.Length; i++)
            cars[i].Resolve<CarTrackController>().OverrideTrackPosition(new Vector3(0, 0, places[i]));
        System.Tick();
    }

    public void OnRaceInitialized(RaceSystem raceSystem, CarRaceData[] carRaceDatas)
    {
        Events.Add("ready");
        Cars = carRaceDatas;
    }

    public void OnRaceStarted() => Events.Add("start");

    public void OnCarFinish(CarRaceData carRaceData) => Events.Add($"car {carRaceData.CarIdentityData.Index}");

    public void OnRaceFinished(CarRaceData[] carRaceDatas)
    {
        Events.Add("finish");
        // Copied at the moment of the call, as the place in the car's data may still change.
        PlayersPlaceAtFinish = carRaceDatas[0].PlaceIndex;
    }

    sealed class Rider : BaseController;
}
