namespace Dova.Engine.Animation;

/// <summary>
/// Plays the states of a controller on the objects at and below its own, after the updates of a frame. Parameters are addressed by the
/// hash of their name, worked out once. One that the controller doesn't know is ignored.
/// </summary>
public sealed class Animator : Component
{
    static readonly List<Animator> Live = [];

    /// <summary>Another one lets it begin anew.</summary>
    public AnimatorController? Controller;

    /// <summary>Multiplies that of all states.</summary>
    public float Speed = 1;

    /// <summary>Stands still while none of its objects is drawn.</summary>
    public bool CullsCompletely;

    /// <summary>Neither slow motion nor a standing game holds it up.</summary>
    public bool IsUnscaled;

    Dictionary<int, Parameter> parameters = [];
    LayerPlayer[] layers = [];
    PoseMixer pose = PoseMixer.Empty;
    AnimatorController? bound;

    static Animator()
    {
        Attach();
        App.Resetting += () =>
        {
            Live.Clear();
            Attach();
        };

        static void Attach() => FrameLoop.Add(FramePhase.Animation, AdvanceAll);
    }

    /// <summary>While this is off nothing is moved, but states go on and clips call as ever: who counts on them sees no difference.</summary>
    public bool IsPosing
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                Pose();
        }
    } = true;

    /// <summary>0 without a controller.</summary>
    public int LayerCount => Bound.layers.Length;

    Animator Bound
    {
        get
        {
            if (bound != Controller)
                Rebind();
            return this;
        }
    }

    /// <summary>The same for equal names in every run.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        foreach (var letter in name)
            hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }

    /// <summary>Sets a flag.</summary>
    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);

    /// <summary>Sets a whole number.</summary>
    public void SetInt(int id, int value) => Set(id, value);

    /// <summary>Sets a number.</summary>
    public void SetFloat(int id, float value) => Set(id, value);

    /// <summary>It stays set until a transition uses it.</summary>
    public void SetTrigger(int id) => Set(id, 1);

    /// <summary>Takes back a trigger that wasn't used.</summary>
    public void ResetTrigger(int id) => Set(id, 0);

    /// <summary>Sets a flag.</summary>
    public void SetBool(string name, bool value) => SetBool(Hash(name), value);

    /// <summary>Sets a whole number.</summary>
    public void SetInt(string name, int value) => SetInt(Hash(name), value);

    /// <summary>Sets a number.</summary>
    public void SetFloat(string name, float value) => SetFloat(Hash(name), value);

    /// <summary>It stays set until a transition uses it.</summary>
    public void SetTrigger(string name) => SetTrigger(Hash(name));

    /// <summary>Takes back a trigger that wasn't used.</summary>
    public void ResetTrigger(string name) => ResetTrigger(Hash(name));

    /// <summary>Reads a flag or a trigger.</summary>
    public bool GetBool(int id) => Get(id) != 0;

    /// <summary>Reads a whole number.</summary>
    public int GetInt(int id) => (int)Get(id);

    /// <summary>Reads a number.</summary>
    public float GetFloat(int id) => Get(id);

    /// <summary>-1 when there is none of that name.</summary>
    public int GetLayerIndex(string name) => Array.FindIndex(Bound.layers, layer => layer.Layer.Name == name);

    /// <summary>As it was set.</summary>
    public float GetLayerWeight(int layer) => Bound.layers[layer].Weight;

    /// <summary>Above 1 an additive layer overdoes its clips. An unknown layer is ignored.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer >= 0 && layer < LayerCount)
            layers[layer].Weight = Math.Max(weight, 0);
    }

    /// <summary>During a transition, the state that is being left.</summary>
    public AnimatorStateInfo GetCurrentState(int layer = 0) => layer < LayerCount ? layers[layer].Current : default;

    /// <summary>Whether two states are blending.</summary>
    public bool IsInTransition(int layer = 0) => layer < LayerCount && layers[layer].IsInTransition;

    /// <summary>Jumps to a state, on the first layer that has it unless one is named.</summary>
    public void Play(string state, int layer = -1, float normalizedTime = 0) => Play(Hash(state), layer, normalizedTime);

    /// <summary>Jumps to a state by the hash of its name.</summary>
    public void Play(int stateHash, int layer = -1, float normalizedTime = 0) => CrossFade(stateHash, 0, layer, normalizedTime);

    /// <summary>Blends into a state, on the first layer that has it unless one is named.</summary>
    public void CrossFade(string state, float seconds, int layer = -1) => CrossFade(Hash(state), seconds, layer);

    /// <summary>Blends into a state, on the first layer that has it unless one is named.</summary>
    public void CrossFade(int stateHash, float seconds, int layer = -1, float normalizedTime = 0)
    {
        for (var i = 0; i < LayerCount; i++)
            if ((layer < 0 || layer == i) && layers[i].TryGo(stateHash, seconds, normalizedTime))
                return;
    }

    /// <summary>Begins anew: finds the objects again and takes their present state as that of rest. Parameters keep their values.</summary>
    public void Rebind()
    {
        bound = Controller;
        var before = parameters;
        parameters = [];
        foreach (var (name, kind, start) in Controller?.Parameters ?? [])
            parameters[Hash(name)] = new Parameter(kind, before.TryGetValue(Hash(name), out var kept) ? kept.Value : start);
        pose.Release();
        pose = Controller == null ? PoseMixer.Empty : new PoseMixer(Owner, Controller);
        layers = [.. (Controller?.Layers ?? []).Select((layer, index) => new LayerPlayer(this, layer, index))];
        foreach (var layer in layers)
            layer.Begin();
    }

    /// <summary>Advances by so many seconds, now.</summary>
    public void Advance(float seconds)
    {
        if (LayerCount == 0)
            return;
        foreach (var layer in layers)
            layer.Advance(seconds * Speed);
        if (IsPosing)
            Pose();
        foreach (var layer in layers)
            layer.RaiseEvents();
    }

    internal float Get(int id) => Bound.parameters.TryGetValue(id, out var parameter) ? parameter.Value : 0;

    internal void UseTrigger(int id)
    {
        if (parameters.TryGetValue(id, out var parameter) && parameter.Kind == ParameterKind.Trigger)
            parameters[id] = parameter with { Value = 0 };
    }

    protected internal override void OnEnable() => Live.Add(this);

    protected internal override void OnDisable() => Live.Remove(this);

    static void AdvanceAll()
    {
        for (var i = Live.Count - 1; i >= 0; i--)
            if (i < Live.Count && (!Live[i].CullsCompletely || Live[i].IsSeen()))
                Live[i].AdvanceGuarded();
    }

    void Pose()
    {
        pose.Begin();
        foreach (var layer in layers)
            layer.Mix(pose);
        pose.Apply();
    }

    void AdvanceGuarded()
    {
        try
        {
            Advance(IsUnscaled ? Time.UnscaledDeltaTime : Time.DeltaTime);
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    bool IsSeen() => Bound.pose.IsSeen;

    void Set(int id, float value)
    {
        if (Bound.parameters.TryGetValue(id, out var parameter))
            parameters[id] = parameter with { Value = value };
    }

    readonly record struct Parameter(ParameterKind Kind, float Value);
}
