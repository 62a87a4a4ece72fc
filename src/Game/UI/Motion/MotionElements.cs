using Dova.Engine.Interface;
using Vell;

namespace Dova.UI.Motion;

static class MotionElements
{
    /// <summary>A rider's face that moves along its parent as he comes on.</summary>
    public static Element MovesWith(this Element face, ViewModelComponent rider) => face
        .Pictures(rider, nameof(RiderProgressViewModel.Avatar))
        .With<WayBinder>(way => way.progress.To(rider, nameof(RiderProgressViewModel.Progress)));
}
