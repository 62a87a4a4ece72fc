using Dova.Engine.Interface;
using Dova.UI.Motion;
using Vell;

namespace Dova.UI;

static class RiderElements
{
    /// <summary>A rider's face that moves along its parent as he comes on.</summary>
    public static Element MovesWith(this Element face, ViewModelComponent rider) => face
        .Pictures(rider, nameof(RiderProgressViewModel.Avatar))
        .With<WayBinder>(way => way.progress.To(rider, nameof(RiderProgressViewModel.Progress)));
}
