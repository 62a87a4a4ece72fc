namespace Dova.Engine.Physics;

/// <summary>
/// Keeps a body and its object's transform together. The transform shows the last step to fixed code and a pose between the
/// last two steps to frame code; what anybody else writes into it is a jump of the body.
/// </summary>
sealed class BodyPose(Transform transform)
{
    static Transform? showing;

    Pose current;
    Pose lastStep;
    Pose stepBefore;
    Pose shown;
    Pose readBack;
    bool isDragged;

    /// <summary>Where the simulation has the object.</summary>
    public Pose Current => current;

    /// <summary>The body comes to life where its object is.</summary>
    public void Begin()
    {
        current = lastStep = stepBefore = shown = readBack = Pose.Of(transform);
        isDragged = false;
    }

    public void Step(in Pose to)
    {
        stepBefore = lastStep;
        lastStep = current = to;
        Show(to);
    }

    /// <summary>A step without a motion of its own.</summary>
    public void Rest()
    {
        stepBefore = lastStep;
        lastStep = current;
        ShowCurrent();
    }

    /// <summary>A motion outside the simulation: frame code sees it as a part of the next step.</summary>
    public void Shift(in Pose to)
    {
        current = to;
        Show(to);
    }

    public void Jump(in Pose to)
    {
        current = lastStep = stepBefore = to;
        Show(to);
    }

    public void ShowCurrent() => ShowIfNew(current);

    public void ShowBetween(float fraction) =>
        ShowIfNew(stepBefore == lastStep ? lastStep : Pose.Between(stepBefore, lastStep, fraction));

    /// <summary>
    /// Whether somebody moved the transform; the body then follows. When a body above moved it, only what is carried along does.
    /// Reading the transform here also arms its event again.
    /// </summary>
    public bool TakeFromTransform(bool isCarried)
    {
        var seen = Pose.Of(transform);
        if (showing == transform || showing != null && !isCarried)
        {
            isDragged = true;
            return false;
        }
        if (seen == readBack)
            return false;
        // Whoever writes only one half leaves the other where the simulation has it, not between two steps.
        current = lastStep = stepBefore = new Pose(
            seen.Position == readBack.Position ? current.Position : seen.Position,
            seen.Rotation == readBack.Rotation ? current.Rotation : seen.Rotation);
        shown = readBack = seen;
        return true;
    }

    void ShowIfNew(in Pose pose)
    {
        if (shown != pose || isDragged)
            Show(pose);
    }

    void Show(in Pose pose)
    {
        showing = transform;
        transform.SetPose(pose.Position, pose.Rotation);
        readBack = Pose.Of(transform);
        showing = null;
        isDragged = false;
        shown = pose;
    }
}
