namespace Dova.Engine.Physics;

/// <summary>
/// Keeps a body and its object's transform together. The transform shows the last step to fixed code and a pose between the
/// last two steps to frame code; what anybody else writes into it is a jump of the body.
/// </summary>
sealed class BodyPose
{
    static bool isShowing;

    readonly Transform transform;
    Pose current;
    Pose previous;
    Pose shown;
    Pose readBack;
    bool isDragged;

    public BodyPose(Transform transform)
    {
        this.transform = transform;
        current = previous = shown = readBack = Pose.Of(transform);
    }

    /// <summary>Where the simulation has the object.</summary>
    public Pose Current => current;

    public void Step(in Pose to)
    {
        previous = current;
        current = to;
        Show(to);
    }

    /// <summary>A step without a motion.</summary>
    public void Rest()
    {
        previous = current;
        ShowCurrent();
    }

    /// <summary>A motion outside the simulation.</summary>
    public void Shift(in Pose to)
    {
        current = to;
        Show(to);
    }

    public void Jump(in Pose to)
    {
        current = previous = to;
        Show(to);
    }

    public void ShowCurrent()
    {
        if (shown != current || isDragged)
            Show(current);
    }

    public void ShowBetween(float fraction)
    {
        if (previous == current)
            ShowCurrent();
        else
            Show(Pose.Between(previous, current, fraction));
    }

    /// <summary>Whether somebody moved the transform; the body then follows. Reading it here also arms its event again.</summary>
    public bool TakeFromTransform()
    {
        var seen = Pose.Of(transform);
        if (isShowing)
        {
            isDragged = true;
            return false;
        }
        if (seen == readBack)
            return false;
        // Whoever writes only one half leaves the other where the simulation has it, not between two steps.
        current = previous = new Pose(
            seen.Position == readBack.Position ? current.Position : seen.Position,
            seen.Rotation == readBack.Rotation ? current.Rotation : seen.Rotation);
        shown = readBack = seen;
        return true;
    }

    void Show(in Pose pose)
    {
        isShowing = true;
        transform.SetPose(pose.Position, pose.Rotation);
        readBack = Pose.Of(transform);
        isShowing = false;
        isDragged = false;
        shown = pose;
    }
}
